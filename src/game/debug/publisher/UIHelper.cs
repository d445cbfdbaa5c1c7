namespace Farlane.Game;

/// <summary>Builds the parts of a <see cref="CustomWindow"/> in code, without prefabs.</summary>
public static class UIHelper
{
    public static SceneObject NewSceneObject(string name, SceneObject? parent)
    {
        var made = new SceneObject(name, parent);
        made.Add<RectTransform>();
        return made;
    }

    public static void SetBackgroundColor(SceneObject sceneObject, Colour color) => sceneObject.Add<Image>().Colour = color;

    public static Button MakeButton(SceneObject sceneObject, string caption, Font? font, int fontSize, Colour textColor, Colour backgroundColor)
    {
        SetBackgroundColor(sceneObject, backgroundColor);
        SceneObject label = NewSceneObject("Text", sceneObject);
        Stretch(label, Vector2.Zero);
        AddText(label, caption, font, fontSize, textColor);
        return sceneObject.Add<Button>();
    }

    public static Text AddText(SceneObject sceneObject, string content, Font? font, int fontSize, Colour colour)
    {
        Text text = sceneObject.Add<Text>();
        text.Content = content;
        text.Font = font;
        text.Size = fontSize;
        text.SmallestSize = fontSize;
        text.Colour = colour;
        text.IsTarget = false;
        return text;
    }

    /// <summary>Over the whole parent, but for a margin on every side.</summary>
    public static void Stretch(SceneObject sceneObject, Vector2 margin)
    {
        RectTransform rect = sceneObject.Need<RectTransform>();
        rect.Anchors = new Vector4(0, 0, 1, 1);
        rect.SizeDelta = -2 * margin;
    }

    /// <summary>A child of a layout, with the size that it prefers and its share of the room that is left.</summary>
    public static SceneObject NewLaidOut(string name, SceneObject parent, Vector2 preferred, Vector2 stretch)
    {
        SceneObject made = NewSceneObject(name, parent);
        LayoutElement element = made.Add<LayoutElement>();
        element.Preferred = preferred;
        element.Stretch = stretch;
        return made;
    }
}
