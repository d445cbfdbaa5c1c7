namespace Farlane.Engine;

/// <summary>The picture of a button that is held down: the sprite of the same name with "_pressed" behind it, and all on it a little lower.</summary>
public sealed class ButtonFace(SceneObject button)
{
    const float Sink = 10;

    Sprite? m_raised;
    Sprite? m_pressed;
    bool m_isSunk;

    public void Show(bool isDown)
    {
        if (button.Get<Image>() is not { } image)
            return;
        if (isDown && image.Sprite != m_raised)
            (m_raised, m_pressed) = (image.Sprite, image.Sprite is null ? null : Assets.Find<Sprite>($"{image.Sprite.Name}_pressed"));
        bool isSunk = isDown && m_pressed is not null;
        if (isSunk == m_isSunk)
            return;
        m_isSunk = isSunk;
        image.Override = isSunk ? m_pressed : null;
        foreach (SceneObject child in button.Children)
            if (child.Transform is RectTransform rect)
                rect.AnchoredPosition += new Vector2(0, isSunk ? -Sink : Sink);
    }
}
