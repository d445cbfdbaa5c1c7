namespace Farlane.Game;

/// <summary>Plays sprites on its image, round and round; never more than one step in a frame.</summary>
public sealed class UGUISpriteAnimator : Component
{
    [Authored] int m_framesPerSecond = 15;

    /// <summary>Stands still with the game.</summary>
    [Authored] bool m_useSystemDelta;
    [Authored] Sprite[] m_sprites = [];

    Image? m_texture;
    int m_currentFrame;
    float m_fpsTimer;

    protected override void Start()
    {
        m_texture = m_sprites.Length > 0 ? Get<Image>() : null;
        m_texture?.Sprite = m_sprites[0];
    }

    protected override void Step()
    {
        if (m_texture is null)
            return;
        m_fpsTimer += PageTime.Delta(!m_useSystemDelta);
        if (m_fpsTimer < 1f / m_framesPerSecond)
            return;
        m_fpsTimer -= 1f / m_framesPerSecond;
        m_currentFrame = (m_currentFrame + 1) % m_sprites.Length;
        m_texture.Sprite = m_sprites[m_currentFrame];
    }
}
