namespace Farlane.Game;

/// <summary>Plays particle systems within a budget and switches them off when they are done. What exceeds the budget is dropped.</summary>
public sealed class ParticlePlayer : MonoSingleton<ParticlePlayer>
{
    const int MostImportant = 20, MostNonEssential = 15;

    static readonly Dictionary<string, ParticleSystem> s_particleSystems = [];
    static readonly List<ParticleSystem> s_importantSystems = new(MostImportant);
    static readonly List<ParticleSystem> s_nonEssentialSystems = new(MostNonEssential);

    [Authored] List<SceneObject> m_particleGroups = [];

    bool m_hasResetGroups;

    public enum Important { Yes, No }

    public static ParticleSystem? GetParticleSystem(string particleName) => s_particleSystems.GetValueOrDefault(particleName);

    public static void Play(string particleName, Important important = Important.No) => Play(GetParticleSystem(particleName), important);

    public static void Play(ParticleSystem? particleSystem, Important important = Important.No)
    {
        (List<ParticleSystem> playing, int most) = important == Important.Yes ? (s_importantSystems, MostImportant) : (s_nonEssentialSystems, MostNonEssential);
        if (!particleSystem.Exists)
            return;

        // One that is played again takes up no more of the budget than before.
        if (!playing.Contains(particleSystem))
        {
            if (playing.Count >= most)
                return;
            playing.Add(particleSystem);
        }
        particleSystem.Object.Active = true;
        particleSystem.Clear();
        particleSystem.Play();
    }

    public static void Stop(ParticleSystem? particleSystem)
    {
        if (particleSystem is not { IsPlaying: true })
            return;
        particleSystem.Stop();
        particleSystem.Object.Active = false;
    }

    protected override void Wake()
    {
        base.Wake();
        foreach (ParticleSystem system in Object.GetAll<ParticleSystem>(Reach.Children).ToArray())
        {
            s_particleSystems[system.Object.Name] = system;
            ParticleControllerScript.ResetParticle(system, isActive: false);
        }
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("ResetGameState", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("CharacterUnloadStart", this, EventDispatch.Priority.Lowest);
    }

    protected override void Step() => SwitchOff(evenPlaying: false);

    static void SwitchOff(bool evenPlaying)
    {
        foreach (List<ParticleSystem> playing in (ReadOnlySpan<List<ParticleSystem>>)[s_importantSystems, s_nonEssentialSystems])
            for (int i = playing.Count - 1; i >= 0; i--)
            {
                ParticleSystem system = playing[i];
                if (system.IsAlive && !evenPlaying)
                    continue;
                playing.RemoveAt(i);
                if (system.Exists)
                    system.Object.Active = false;
            }
    }

    void Event_ResetGameState(GameState.Mode mode)
    {
        if (mode != GameState.Mode.Menu || m_hasResetGroups)
            return;
        m_hasResetGroups = true;
        foreach (SceneObject group in m_particleGroups)
        {
            group.Active = false;
            group.Active = true;
        }
    }

    void Event_CharacterUnloadStart() => SwitchOff(evenPlaying: true);
}
