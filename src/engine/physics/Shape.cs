namespace Farlane.Engine;

/// <summary>
/// Every collider as one kind of thing: a turned box with a rounded skin. A sphere is all skin, a capsule the skin around an
/// upright line, a box has none.
/// </summary>
readonly record struct Shape(Vector3 Centre, Quaternion Turn, Vector3 Half, float Radius)
{
    /// <summary>What is under the skin is a point or a line.</summary>
    public bool IsRound => Half.X == 0 && Half.Z == 0;

    public Box Bounds
    {
        get
        {
            if (Half == Vector3.Zero)
                return new Box(Centre - new Vector3(Radius), Centre + new Vector3(Radius));
            var axes = Matrix4x4.CreateFromQuaternion(Turn);
            Vector3 reach = new Vector3(Radius)
                + Vector3.Abs(axes.X.AsVector3()) * Half.X
                + Vector3.Abs(axes.Y.AsVector3()) * Half.Y
                + Vector3.Abs(axes.Z.AsVector3()) * Half.Z;
            return new Box(Centre - reach, Centre + reach);
        }
    }

    public static Shape Point(Vector3 at) => new(at, Quaternion.Identity, Vector3.Zero, 0);

    public Shape Moved(Vector3 by) => this with { Centre = Centre + by };
}
