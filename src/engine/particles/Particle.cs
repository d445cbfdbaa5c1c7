namespace Farlane.Engine;

struct Particle
{
    public Vector3 Place, Speed;
    public float Age, Life, Size;

    /// <summary>In radians, and radians a second.</summary>
    public float Turn, Spin;

    /// <summary>The part of a child that it still owes.</summary>
    public float ShedDue;

    /// <summary>Which colour of a mixed layer it has.</summary>
    public int Colour;

    /// <summary>Counts the births of its layer.</summary>
    public int Number;

    public readonly float Share => Age / Life;
}
