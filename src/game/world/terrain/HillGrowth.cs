namespace Farlane.Game;

/// <summary>Trees and houses on a square patch of hills.</summary>
sealed class HillGrowth(int squares)
{
    const int SquaresPerThing = 3;
    const float Lowest = Heights.Sea + 2.5f;

    /// <summary>Metres, where the hill goes up as much as along: no foot shall hang in the air.</summary>
    const float SinksOnSlope = 1.2f;

    readonly List<(Mesh Mesh, Matrix4x4 Place)> m_things = new(squares * squares / 2);

    public void Plant(TerrainGrid grid, int firstX, int firstZ, Mesh[] kinds)
    {
        m_things.Clear();
        for (int z = firstZ; z < firstZ + squares; z++)
            for (int x = firstX; x < firstX + squares; x++)
            {
                uint chance = Scramble((uint)(x + z * grid.Squares));
                if (kinds.Length == 0 || chance % SquaresPerThing != 0 || grid.HeightAt(x, z) < Lowest)
                    continue;
                var foot = new Vector3(x * grid.SquareSize, grid.HeightAt(x, z) - SinksOnSlope * SlopeAt(grid, x, z), z * grid.SquareSize);
                m_things.Add((kinds[chance / SquaresPerThing % kinds.Length], Matrix4x4.CreateRotationY(chance % 7) with { Translation = foot }));
            }
    }

    public void DrawAt(in Matrix4x4 place, Vector3 eye)
    {
        Material paint = Assets.Load<Material>("detail");
        foreach ((Mesh mesh, Matrix4x4 within) in m_things)
            if (Vector3.DistanceSquared(within.Translation + place.Translation, eye) < Heights.Sight * Heights.Sight)
                Draw.Mesh(mesh, paint, within * place);
    }

    static float SlopeAt(TerrainGrid grid, int x, int z)
        => new Vector2(grid.HeightAt(x + 1, z) - grid.HeightAt(x - 1, z), grid.HeightAt(x, z + 1) - grid.HeightAt(x, z - 1)).Length() / (2 * grid.SquareSize);

    /// <summary>A number as good as random, the same in each game.</summary>
    static uint Scramble(uint number)
    {
        number = (number ^ number >> 16) * 0x45D9F3B;
        number = (number ^ number >> 16) * 0x45D9F3B;
        return number ^ number >> 16;
    }
}
