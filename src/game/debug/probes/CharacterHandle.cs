namespace Farlane.Game;

/// <summary>Flies its object: W, A, S and D move it, the arrow keys turn it. The speeds are per physics step.</summary>
public sealed class CharacterHandle : Component
{
    [Authored] float MoveSpeed = 1;
    [Authored] float RotateSpeed = 2;

    protected override void PhysicsStep()
    {
        Transform.Position += (Transform.Forward * Axis(Key.S, Key.W) + Transform.Right * Axis(Key.A, Key.D)) * MoveSpeed;
        Transform.Angles += (Vector3.UnitY * Axis(Key.Left, Key.Right) - Vector3.UnitX * Axis(Key.Down, Key.Up)) * RotateSpeed;
    }

    static int Axis(Key less, Key more) => (Input.IsHeld(more) ? 1 : 0) - (Input.IsHeld(less) ? 1 : 0);
}
