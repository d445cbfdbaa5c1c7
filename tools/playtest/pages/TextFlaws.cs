using System.Text.RegularExpressions;

namespace Farlane.Playtest;

/// <summary>What can be wrong with a text that stands on the screen.</summary>
static partial class TextFlaws
{
    const float FewestPixels = 11;

    /// <summary>Of the size that its place was designed for: below it a translation looks like small print beside its neighbours. What players type may be smaller.</summary>
    const float SmallestShare = .58f;

    /// <summary>Letters may come so near to the edge of their panel's picture, or a little beyond it.</summary>
    const float Overhang = 4;

    public static string? Find(Text text)
    {
        Area letters = Screenful.LettersOf(text);
        return FindUnfinished(text) ?? FindSqueezed(text) ?? FindCut(text, letters) ?? FindOutside(text, letters);
    }

    static string? FindUnfinished(Text text)
    {
        if (!text.HasMarkup)
            return null;
        if (Placeholder().Match(text.Content) is { Success: true } left)
            return $"still says {left.Value}";
        return text.Content.FirstOrDefault(IsInNoFont) is not '\0' and char unknown ? $"has a character that no font has: {(int)unknown:X4}" : null;
    }

    static bool IsInNoFont(char character)
        => !char.IsControl(character) && !char.IsSurrogate(character) && character != '\u200B' && character != ' ' && Font.For(character) is null;

    static string? FindSqueezed(Text text)
    {
        (Area lines, Vector2 letters) = text.Fit;
        float pixels = Screenful.LetterPixelsOf(text);
        if (pixels < FewestPixels)
            return $"is {pixels:0.0} pixels high";
        if (text.HasMarkup && letters.X < text.Size * SmallestShare)
            return $"has shrunk to {letters.X / text.Size * 100:0} %";
        return lines.Height > text.Rect.Area.Height + letters.Y ? "has more lines than room" : null;
    }

    static string? FindCut(Text text, Area letters)
    {
        Area inWindow = letters.Within(new Area(0, 0, Screen.Width, Screen.Height));
        if (text.Get<Mask>(Reach.Parents) is not { } mask)
            return inWindow.Width < letters.Width - 1 || inWindow.Height < letters.Height - 1 ? "is cut off by the window" : null;
        Area inMask = letters.Within(mask.Rect.OnScreen);
        bool scrolls = text.Get<ScrollView>(Reach.Parents) is { IsHorizontal: true };
        return inMask is { Width: > 0, Height: > 0 } && !scrolls && inMask.Width < letters.Width - 1 ? "is cut off at the side" : null;
    }

    static string? FindOutside(Text text, Area letters)
    {
        if (PanelOf(text) is not { } panel)
            return null;
        letters = Screenful.Unmasked(text, letters);
        Area inPanel = letters.Within(panel.Rect.OnScreen);
        return inPanel.Width < letters.Width - Overhang || inPanel.Height < letters.Height - Overhang ? $"stands out of {panel.Object}" : null;
    }

    /// <summary>The picture that the text stands on.</summary>
    static Image? PanelOf(Text text)
    {
        Vector2 middle = Screenful.LettersOf(text).Centre;
        SceneObject? panel = text.Object.Parent;
        while (panel is not null && !(panel.Get<Image>() is { IsRunning: true, Colour.A: > .5f } image && image.Rect.Covers(middle)))
            panel = panel.Parent;
        return panel?.Get<Image>();
    }

    /// <summary>An argument that nobody has filled in, the id of a text in its place, or a name of the code.</summary>
    [GeneratedRegex(@"\{\d.*?\}|###\w+|\bID: \w+|\b[A-Z]+_[A-Z_]+\b|\\n")]
    private static partial Regex Placeholder();
}
