namespace Farlane.Game;

/// <summary>Stands an image on its sprite's own pivot, so that pictures of different shapes keep their feet in one place.</summary>
public sealed class CenterImagePivotOnLocation : PageComponent
{
    [Authored] Vector2 m_localOffset;

    /// <summary>Added while that courier is at the front of the carousel.</summary>
    [Authored] List<CharacterPivotSettings> m_characterOffsets = [];

    Image m_image = null!;
    Sprite? m_placed;

    protected override void OnEnabled() => (m_image, m_placed) = (Need<Image>(), null);

    protected override void LateStep()
    {
        if ((m_image.Override ?? m_image.Sprite) is not { } sprite || sprite == m_placed)
            return;
        m_placed = sprite;
        Rect.Pivot = sprite.Pivot;
        Rect.AnchoredPosition = m_localOffset + OffsetOfFrontCharacter();
    }

    Vector2 OffsetOfFrontCharacter()
    {
        foreach (CharacterPivotSettings settings in m_characterOffsets)
            if (settings.type == Carousel.FrontCharacter)
                return settings.m_additonalOffset;
        return Vector2.Zero;
    }

    public sealed class CharacterPivotSettings
    {
        [Authored] public Characters.Type type = Characters.Type.NoCharacter;
        [Authored] public Vector2 m_additonalOffset;
    }
}
