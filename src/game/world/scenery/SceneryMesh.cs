namespace Farlane.Game;

public sealed class SceneryMesh : SceneryPart
{
    const float BobsPerSecond = .11f;

    /// <summary>Turns a second about its own z axis.</summary>
    [Authored] float m_turns;

    /// <summary>Metres up and down.</summary>
    [Authored] float m_bobs;

    [Authored] public Mesh Mesh { get; set; } = null!;
    [Authored] public Material Material { get; set; } = null!;

    /// <summary>Land of a bank: it is bent along the track, where other things are only stood beside it.</summary>
    [Authored] public bool Bends { get; set; }

    public override void DrawAt(in Matrix4x4 place)
    {
        Matrix4x4 moved = m_turns == 0 ? place : Matrix4x4.CreateRotationZ(Time.Phase(m_turns)) * place;
        if (m_bobs != 0)
            moved.M42 += m_bobs * MathF.Sin(Time.Phase(BobsPerSecond) + Transform.LocalPosition.X);
        Draw.Mesh(Mesh, Material, moved, Object.Layer);
    }
}
