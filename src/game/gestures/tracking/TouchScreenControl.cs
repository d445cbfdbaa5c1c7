namespace Farlane.Game;

/// <summary>Tracks the fingers on a touch screen. The first gesture of a scene adds one where there is no tracker.</summary>
public sealed class TouchScreenControl : FingerControl
{
    [Authored] public int fingersUsed = 5;

    public override int FingerCount() => fingersUsed;

    public override Finger NewFinger(int index) => new TouchScreenFinger();

    public override bool IsFingers() => true;
}
