namespace Farlane.Game;

/// <summary>The voices with which couriers answer in the menus. One who has no lines stays silent.</summary>
public sealed class AudioControl : MonoSingleton<AudioControl>
{
    const int LinesOfAKind = 2;

    public event Action<string>? OnKillEnemy;

    public void PickingCharacterVoice(Characters.Type character) => Say(character, "greeting");

    public void PressStartGameVoice(Characters.Type character) => Say(character, "cheer");

    public void UnlockCharacterVoice(Characters.Type character) => Say(character, "cheer");

    public void NotifyOnKillEnemy(string name) => OnKillEnemy?.Invoke(name);

    static void Say(Characters.Type character, string kind)
    {
        // A costume does not change the voice: Blix_Pirate speaks as blix.
        int line = 1 + Chance.Below(LinesOfAKind);
        AudioClip? clip = character.ToString().ToLowerInvariant().Split('_')
            .Select(name => Assets.Find<AudioClip>($"{name}/{kind}_{line}"))
            .FirstOrDefault(found => found is not null);
        UISoundEffectManager.Instance?.PlayAudioClip(clip);
    }
}
