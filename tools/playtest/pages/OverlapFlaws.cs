namespace Farlane.Playtest;

/// <summary>Texts and panels that something else hides, and texts whose letters mix.</summary>
static class OverlapFlaws
{
    /// <summary>So many samples of a text are about half a letter.</summary>
    const int LeastOfAText = 8;
    const int LeastOfAMixture = 5;
    const float LeastOfAPanel = .04f;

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
        => one.Object.Parent == other.Object.Parent || ControlOf(one) is { } control && control == ControlOf(other);

    static IFocusable? ControlOf(Graphic graphic) => graphic.Get<IFocusable>(Reach.Parents) is { } control and not ScrollView ? control : null;

    static bool IsPartOf(SceneObject part, SceneObject? whole) => Lineage(part).Contains(whole);

    static IEnumerable<SceneObject> Lineage(SceneObject part)
    {
        for (SceneObject? at = part; at is not null; at = at.Parent)
            yield return at;
    }

    static string NameOf(Graphic graphic) => graphic is Text text ? $"\"{text.Content}\"" : $"{graphic.Object}";
}
