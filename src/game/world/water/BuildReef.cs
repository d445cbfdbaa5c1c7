/*
 * Draws the sea bed anew in each LateStep, but only while it can be seen and the zone has coral.
 * LateStep lays the floor under the camera and finds the cell nearest the runner, or the camera if
 * there is no runner. DrawCell then works out one bed from the cell's numbers and the fixed table,
 * so nothing has to be kept between frames.
 */
namespace Farlane.Game;

/// <summary>
/// The garden below clear water: sand, a grid of coral beds and some fish, drawn round the runner without any objects. Each cell
/// of the world always has the same bed, so the corals stay where they are while the grid moves on.
/// </summary>
public sealed class BuildReef : Component
{
    const float FloorY = -10, DunesRepeat = 45, FishInEveryNthCell = 6;
    const float SolidFrom = .5f;

    static readonly RandomValue[] s_randomValues =
    [
        new(-1.1f, -1.1f, 0, 0), new(4.4f, 1.4f, 2, 90), new(-1.3f, 3.5f, 1, 180), new(2.4f, -0.4f, 0, 270),
        new(1f, 1.9f, 2, 180), new(4.78f, 3.2f, 0, 90), new(-1.2f, -0.9f, 2, 0), new(-0.7f, 5f, 1, 90),
        new(-3.9f, 1.9f, 2, 180), new(2.2f, -2.29f, 1, 270), new(-3.1f, 1.59f, 0, 180), new(1.2f, -2.39f, 1, 90),
    ];

    [Authored] List<Mesh> m_reefMeshes = [];
    [Authored] Material m_reefMtrl = null!;

    /// <summary>For those so far from the runner that they fade. The others are solid, which costs less.</summary>
    [Authored] Material m_fadingMtrl = null!;
    [Authored] Mesh m_fish = null!;
    [Authored] Mesh m_floor = null!;
    [Authored] Material m_floorMaterial = null!;
    [Authored] int m_numObjectsSide = 9;
    [Authored] float m_distanceApart = 31;

    /// <summary>Of the table's offsets, in cells.</summary>
    [Authored] float m_scaleLocalOffset = .06f;
    [Authored] float m_objectScale = 1.5f;

    readonly record struct RandomValue(float X, float Z, int MeshIndex, int AngleDeg);

    protected override void Start() => EventDispatch.GenerateEvent("OnReefBuilt");

    protected override void LateStep()
    {
        bool isSeen = SceneryToggles.ShowsBelow || (WaterConfiguration.IsClear && !Heights.IsCameraAboveClouds);
        if (!isSeen || DayNightController.Zone is not { HasCoral: true } || Camera.Main is not { } camera)
            return;
        Vector3 eye = camera.Transform.Position with { Y = 0 };
        // Moves the floor in whole repeats, so the dunes don't slide along with the camera: an eye
        // at X 50 gives 1.11, rounded to 1, and a floor at 45.
        Draw.Mesh(m_floor, m_floorMaterial, Matrix4x4.CreateTranslation(Vector3.Round(eye / DunesRepeat) * DunesRepeat));
        Vector3 runner = Kestro.MeshTransform is { } mesh ? mesh.Position with { Y = 0 } : eye;
        Vector3 nearest = Vector3.Round(runner / m_distanceApart, MidpointRounding.AwayFromZero);
        for (int row = 0; row < m_numObjectsSide; row++)
            for (int column = 0; column < m_numObjectsSide; column++)
                DrawCell(column + (int)nearest.X, row + (int)nearest.Z, runner);
    }

    void DrawCell(int column, int row, Vector3 runner)
    {
        // Abs keeps the remainder from going negative and missing the table. Column -2, row 5
        // gives 5 + 6 = 11, the last entry.
        int entry = (Math.Abs(row) + 3 * Math.Abs(column)) % s_randomValues.Length;
        RandomValue bed = s_randomValues[entry];
        float toMiddle = (m_numObjectsSide - 1) / 2f, radius = m_distanceApart * m_numObjectsSide / 2;
        Vector3 place = m_distanceApart * new Vector3(column - toMiddle + bed.X * m_scaleLocalOffset, 0, row - toMiddle + bed.Z * m_scaleLocalOffset);
        // Falls from 1 at the runner to 0 at the radius, by default 31 * 9 / 2 = 139.5. A bed 93
        // away gets .56 and is solid; one 124 away gets .21 and fades.
        float fade = 1 - Vector3.DistanceSquared(place, runner) / (radius * radius);
        if (fade <= 0 || bed.MeshIndex >= m_reefMeshes.Count)
            return;
        Material worn = fade < SolidFrom ? m_fadingMtrl : m_reefMtrl;
        Colour faded = Colour.White with { A = Maths.SmoothStep(0, SolidFrom, fade) };
        Matrix4x4 grown = Matrix4x4.CreateScale(m_objectScale);
        Matrix4x4 turned = grown * Matrix4x4.CreateRotationY(float.DegreesToRadians(bed.AngleDeg));
        Draw.Mesh(m_reefMeshes[bed.MeshIndex], worn, turned * Matrix4x4.CreateTranslation(place with { Y = FloorY }), faded);
        if (entry % FishInEveryNthCell != 0)
            return;
        // The step of 6 comes after the scaling, so the circle keeps that radius at any scale, and
        // before the turn, so the fish goes round the bed instead of spinning in place.
        Matrix4x4 circling = grown * Matrix4x4.CreateTranslation(0, 0, 6) * Matrix4x4.CreateRotationY(Time.Phase(.05f) + row);
        Draw.Mesh(m_fish, worn, circling * Matrix4x4.CreateTranslation(place with { Y = FloorY + 4.5f }), faded);
    }
}
