namespace Farlane.Engine;

/// <summary>How a text has come out in its rectangle, in the rectangle's units.</summary>
/// <param name="Lines">The box around its lines.</param>
/// <param name="LetterSize">Across and upright; less across where the letters had to be narrowed.</param>
public readonly record struct TextFit(Area Lines, Vector2 LetterSize);
