namespace Farlane.Game;

/// <summary>Recognises nothing; it only brings the tracker up as soon as its object wakes.</summary>
public sealed class GestureEngine : BaseGesture
{
    protected override void Wake() => initialize();
}
