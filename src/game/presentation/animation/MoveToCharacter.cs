namespace Farlane.Game;

/// <summary>Hangs its object on the loaded courier, once.</summary>
public sealed class MoveToCharacter : Component
{
    protected override void Start()
    {
        if (Scenes.FindTagged(Tags.CharacterImportRoot) is { } courier)
            Object.MoveTo(courier);
        Destroy();
    }
}
