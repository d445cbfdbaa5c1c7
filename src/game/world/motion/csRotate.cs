namespace Farlane.Game;

/// <summary>Turns by so many degrees in each frame, however long the frame is: a flicker. What shall turn evenly takes a <see cref="RotationObject"/>.</summary>
public sealed class csRotate : Component
{
    [Authored] float XRotateSpeed;
    [Authored] float YRotateSpeed;
    [Authored] float ZRotateSpeed;

    protected override void Step() => Transform.Turn(Maths.FromAngles(new Vector3(XRotateSpeed, YRotateSpeed, ZRotateSpeed)));
}
