namespace Farlane.Game;

public sealed class CharacterStateSave
{
    /// <summary>A "1" for each courier that is owned, else a "0".</summary>
    public string? characterStateProperty;
}
