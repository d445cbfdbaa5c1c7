namespace Farlane.Game;

/// <summary>
/// Trees and houses on a square patch of hills. Only a flight sees them, for from the road they would lie behind the mist: they come up
/// while the camera rises.
/// </summary>
sealed class HillGrowth(int squares)
{
    const int SquaresPerThing = 7;
    const float Lowest = Heights.Sea + 2.5f, SteepestSlope = 1.4f, GrowsUpBy = 12;

    readonly List<(Mesh Mesh, Matrix4x4 Place)> m_things = new(2 * squares * squares / SquaresPerThing);

    public void Plant(TerrainGrid grid, int firstX, int firstZ, Mesh[] kinds)
    {
        m_things.Clear();
        for (int z = firstZ; z < firstZ + squares; z++)
            for (int x = firstX; x < firstX + squares; x++)
            {
                uint chance = Scramble((uint)(x + z * grid.Squares));
                if (kinds.Length > 0 && chance % SquaresPerThing == 0 && CanStand(grid, x, z))
                    m_things.Add((kinds[chance / SquaresPerThing % kinds.Length], Standing(new(x * grid.SquareSize, grid.HeightAt(x, z), z * grid.SquareSize), chance % 360)));
            }
    }

    public void DrawAt(in Matrix4x4 place)
    {
        Matrix4x4 grown = Matrix4x4.CreateScale(MathF.Min(Heights.ShareOfFlight * GrowsUpBy, 1));
        Material paint = Assets.Load<Material>("far");
        foreach ((Mesh mesh, Matrix4x4 within) in m_things)
            Draw.Mesh(mesh, paint, grown * within * place);
    }

    static bool CanStand(TerrainGrid grid, int x, int z)
    {
        float height = grid.HeightAt(x, z);
        float slope = MathF.Abs(grid.HeightAt(x + 1, z) - height) + MathF.Abs(grid.HeightAt(x, z + 1) - height);
        return height > Lowest && slope < grid.SquareSize * SteepestSlope;
    }

    static Matrix4x4 Standing(Vector3 place, float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees)) with { Translation = place };

    /// <summary>A number as good as random, the same in each game.</summary>
    static uint Scramble(uint number)
    {
        number = (number ^ number >> 16) * 0x45D9F3B;
        number = (number ^ number >> 16) * 0x45D9F3B;
        return number ^ number >> 16;
    }
}
