namespace Farlane.Engine;

/// <summary>Characters that are shaped together and never parted. Measures in sizes of the text.</summary>
sealed record Word(Glyph[] Glyphs, float Width);
