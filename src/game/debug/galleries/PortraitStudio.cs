namespace Farlane.Game;

/// <summary>One courier after another waves for his portrait, in front of nothing: tests/scripts/portrait-studio.txt.</summary>
public sealed class PortraitStudio : Component
{
    const int PictureSize = 2048;

    [Authored] Camera m_lens = null!;

    SceneObject? m_sitter;

    public RenderTexture Picture { get; } = new(PictureSize, PictureSize);

    public void Show(string courier)
    {
        m_sitter?.Destroy();
        m_sitter = Assets.Load<SceneObject>($"characters/{courier}").Copy(Transform.Position, Transform.Rotation, Object);
        m_sitter.Need<ClipPlayer>().Play("wave");
    }

    protected override void Start() => m_lens.Target = Picture;
}
