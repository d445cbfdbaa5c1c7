namespace Farlane.Game;

/// <summary>Stands in: the button that gives rings for a video. There is no video, so it is inactive.</summary>
public sealed class FreeRingsButtonContent : Component
{
    public void StartVideo()
    {
    }

    protected override void Start() => Need<QVButton>().Interactable = false;
}
