namespace Farlane.Game;

/// <summary>A count of rings on its way to another one.</summary>
/// <param name="Speed">Rings a second.</param>
record struct Tally(float Current, float Target, float Speed)
{
    public readonly bool IsMoving => Current != Target;

    public readonly int Shown => (int)MathF.Ceiling(Current);

    public void Advance() => Current = Math.Clamp(Target, Current - Speed * Time.Delta, Current + Speed * Time.Delta);
}
