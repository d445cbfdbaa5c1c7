namespace Farlane.Playtest;

/// <summary>Texts and panels that something else hides, and texts whose letters mix.</summary>
static class OverlapFlaws
{
    /// <summary>So many samples of a text are about half a letter.</summary>
    const int LeastOfAText = 8;
    const int LeastOfAMixture = 5;
    const float LeastOfAPanel = .04f;

    /// <summary>Of a letter's size; the second between what belongs together, such as a heading and its list.</summary>
    const float LeastGap = .5f, LeastInnerGap = .25f;

    /// <summary>Large letters need no larger gap than this share of the window's shorter side.</summary>
    const float Enough = .013f;
    const int SamplesOfALine = 12;

    /// <param name="ink">In drawing order.</param>
    public static IEnumerable<(Ink Below, Ink Above, string Flaw)> Find(List<Ink> ink)
    {
        foreach ((int index, Ink below) in ink.Index())
        {
            if (below.Graphic is not Text && !IsPanel(below.Graphic))
                continue;
            List<Ink> others = ink[(index + 1)..].FindAll(above => above.Box.Overlaps(below.Box) && CanHide(above.Graphic, below.Graphic));
            if (others.Exists(above => CanDisturb(above.Graphic, below.Graphic)) && FindFirst(below, others) is { } first)
                yield return (below, first.Above, first.Flaw);
        }
    }

    /// <summary>Texts above or below a panel on which they do not stand, with no more than a hair between.</summary>
    /// <param name="ink">In drawing order.</param>
    public static IEnumerable<(Ink Text, Ink Panel)> FindTight(List<Ink> ink)
    {
        List<Ink> panels = ink.FindAll(panel => IsPanel(panel.Graphic) && !IsMeant(panel.Graphic));
        foreach (Ink text in ink)
            if (text.Graphic is Text && panels.Find(panel => IsTight(text, panel, ink)) is { } near)
                yield return (text, near);
    }

    static bool IsTight(Ink ink, Ink panel, List<Ink> all)
    {
        var text = (Text)ink.Graphic;
        if (IsPartOf(text.Object, panel.Graphic.Object) || IsPartOfOneControl(text, panel.Graphic))
            return false;
        Area letters = Screenful.LettersOf(text);
        float share = IsOneThing(text, panel.Graphic) ? LeastInnerGap : LeastGap;
        float gap = Math.Min(share * Screenful.LetterPixelsOf(text), Enough * Math.Min(Screen.Width, Screen.Height));
        (float below, float above) = (letters.Y - gap, letters.High.Y + gap);
        if (panel.Box.High.Y < below || panel.Box.Y > above || panel.IsAt(letters.Centre) || !IsWhole(text, letters) || IsCovered(ink, letters.Centre, all))
            return false;
        int near = 0;
        for (int i = 0; i < SamplesOfALine; i++)
        {
            float x = letters.X + letters.Width * (i + .5f) / SamplesOfALine;
            if (IsUppermost(panel, new Vector2(x, below), all) || IsUppermost(panel, new Vector2(x, above), all))
                near++;
        }
        return near > SamplesOfALine / 3;
    }

    static bool IsCovered(Ink text, Vector2 pixel, List<Ink> all)
        => all.FindLastIndex(ink => ink.IsAt(pixel) && CanHide(ink.Graphic, text.Graphic)) > all.IndexOf(text);

    /// <summary>A line at the edge of a list is about to scroll under it.</summary>
    static bool IsWhole(Text text, Area letters) => Screenful.Unmasked(text, letters).Height > letters.Height - 1;

    static bool IsUppermost(Ink panel, Vector2 pixel, List<Ink> all) => panel.IsAt(pixel) && all.FindLast(ink => ink.IsAt(pixel)) == panel;

    static (Ink Above, string Flaw)? FindFirst(Ink below, List<Ink> others)
    {
        bool isText = below.Graphic is Text;
        List<Vector2> seen = below.Samples();
        foreach (Ink above in others)
        {
            int all = seen.Count, hidden = seen.RemoveAll(above.IsAt);
            if (seen.Count == 0 && IsPartOf(below.Graphic.Object, above.Graphic.Object.Parent))
                return null; // It stands in place of its neighbours, such as a question on a card.
            if (!CanDisturb(above.Graphic, below.Graphic))
                continue;
            if (isText ? hidden >= LeastOfAText : hidden > all * LeastOfAPanel)
                return (above, $"is under {NameOf(above.Graphic)}");
            if (isText && above.Graphic is Text && CountWithin(above, seen) + CountWithin(below, above.Samples()) >= LeastOfAMixture)
                return (above, $"runs into {NameOf(above.Graphic)}");
        }
        return null;
    }

    /// <summary>Samples of one text that lie among the letters of another.</summary>
    static int CountWithin(Ink text, List<Vector2> samples)
    {
        Area lines = Screenful.LettersOf((Text)text.Graphic);
        return samples.Count(pixel => lines.Contains(pixel) || text.HasLetterAt(pixel));
    }

    static bool CanHide(Graphic above, Graphic below)
        => above is Text or Image or RawImage && !IsLight(above) && !IsStroke(above) && !IsPartOf(above.Object, below.Object);

    static bool CanDisturb(Graphic above, Graphic below)
        => !IsMeant(above) && (below is Text || IsPanel(above) && !IsOneThing(above, below));

    /// <summary>Something to read or to press stands on it.</summary>
    static bool IsPanel(Graphic graphic)
        => graphic is Image && !IsLight(graphic) && (ControlOf(graphic) is not null || graphic.Get<Text>(Reach.Children) is not null);

    static bool IsLight(Graphic graphic) => graphic is Image { Sprite.Name: "ui/glow" or "ui/rays" };

    /// <summary>It strikes a price out.</summary>
    static bool IsStroke(Graphic graphic) => graphic is Image && Math.Min(graphic.Rect.Area.Width, graphic.Rect.Area.Height) <= 12;

    /// <summary>It lies over others on purpose: somebody has opened it to read it, or it slides over the logo for a second.</summary>
    static bool IsMeant(Graphic graphic) => Lineage(graphic.Object).Any(at => at.Name is "Tooltip" or "Explanation" or "Mission Progress Toast");

    /// <summary>Parts of one button, or drawn side by side to lie together, such as a key on the end of its bar.</summary>
    static bool IsOneThing(Graphic one, Graphic other)
        => one.Object.Parent == other.Object.Parent || IsPartOfOneControl(one, other);

    static bool IsPartOfOneControl(Graphic one, Graphic other) => ControlOf(one) is { } control && control == ControlOf(other);

    static IFocusable? ControlOf(Graphic graphic) => graphic.Get<IFocusable>(Reach.Parents) is { } control and not ScrollView ? control : null;

    static bool IsPartOf(SceneObject part, SceneObject? whole) => Lineage(part).Contains(whole);

    static IEnumerable<SceneObject> Lineage(SceneObject part)
    {
        for (SceneObject? at = part; at is not null; at = at.Parent)
            yield return at;
    }

    static string NameOf(Graphic graphic) => graphic is Text text ? $"\"{text.Content}\"" : $"{graphic.Object}";
}
