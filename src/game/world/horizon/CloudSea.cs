namespace Farlane.Game;

/// <summary>What a spring's flight breaks through and then looks down upon. From the road nobody knows that it is there.</summary>
public sealed class CloudSea : Component
{
    const int Clouds = 150, CloudsBelow = 22, Birds = 14, Balloons = 10;
    const float GoldenAngle = 2.39996f, GrowsOver = 22;

    static readonly Colour s_floorPaint = Colour.Parse("#BABAE0");

    [Authored] Mesh m_floor = null!;
    [Authored] Mesh m_bird = null!;
    [Authored] Mesh m_balloon = null!;
    [Authored] List<Mesh> m_clouds = [];
    [Authored] Material m_floorMaterial = null!;
    [Authored] Material m_cloudMaterial = null!;
    [Authored] Material m_material = null!;

    protected override void LateStep()
    {
        if (Camera.Main is not { Transform.Position: var eye } || Daylight.Current is not { Sky: var sky })
            return;
        float grown = Maths.SmoothStep(Heights.Clouds - GrowsOver, Heights.Clouds, eye.Y);
        if (grown == 0)
            return;
        // It travels with the camera: the world below is laid anew in mid-flight, and the runner put elsewhere.
        Matrix4x4 middle = Matrix4x4.CreateTranslation(eye with { Y = Heights.Clouds });
        Colour paint = s_floorPaint with { A = Maths.SmoothStep(Heights.Clouds + 2, Heights.AboveClouds, eye.Y) };
        Colour floor = Colour.Lerp(sky.CloudShade, sky.CloudLight, .7f) * paint;
        m_floorMaterial.Set("foot", floor);
        m_cloudMaterial.Set("foot", floor);
        Draw.Mesh(m_floor, m_floorMaterial, middle, floor);
        for (int i = 0; i < Clouds; i++)
            Draw.Mesh(m_clouds[i % m_clouds.Count], m_cloudMaterial, Cloud(i, grown) * middle, sky.CloudLight);

        // An upright window looks down on the flight's own way, which closes below the camera.
        float height = eye.Y - Heights.Clouds;
        for (int i = 0; i < CloudsBelow; i++)
            if (CloudBelow(i, height) is { } below)
                Draw.Mesh(m_clouds[i % m_clouds.Count], m_cloudMaterial, below * middle, sky.CloudLight);
        for (int i = 0; i < Birds; i++)
            Draw.Mesh(m_bird, m_material, Matrix4x4.CreateScale(grown) * Bird(i) * middle);
        for (int i = 0; i < Balloons; i++)
            Draw.Mesh(m_balloon, m_material, Balloon(i, height) * middle);
    }

    /// <summary>In a spiral that leaves the flight's own way free.</summary>
    static Matrix4x4 Cloud(int number, float grown)
    {
        float away = 16 + (.9f + .009f * number) * number, size = grown * (.55f + .18f * MathF.Sin(number * 7.3f) + away * .007f);
        return Matrix4x4.CreateScale(size, size * (.95f + .25f * MathF.Sin(number * 3.1f)), size)
            * Matrix4x4.CreateTranslation(0, 0, away)
            * Matrix4x4.CreateRotationY(number * GoldenAngle);
    }

    /// <summary>The nearest open early, or they would hide the runner as he falls through and cut off the streaks round him. Null while it is open.</summary>
    static Matrix4x4? CloudBelow(int number, float height)
    {
        float away = 4.2f * MathF.Sqrt(number), opensAt = away switch { < 6 => 2, < 14 => -1, _ => -4 };
        float closed = Maths.SmoothStep(opensAt, opensAt + 7, height);
        return closed == 0
            ? null
            : Matrix4x4.CreateScale(closed * (.34f + .08f * MathF.Sin(number * 5.1f)))
                * Matrix4x4.CreateTranslation(0, 0, away)
                * Matrix4x4.CreateRotationY(number * GoldenAngle);
    }

    static Matrix4x4 Bird(int number)
    {
        float away = 12 + 2.5f * number, beat = Time.Phase(.064f) + number * .45f;
        return Matrix4x4.CreateFromYawPitchRoll(MathF.PI / 2, .2f * MathF.Sin(beat * 3), .4f * MathF.Cos(beat + number))
            * Matrix4x4.CreateTranslation(0, 19 + 4 * MathF.Sin(number * 1.9f + beat), away)
            * Matrix4x4.CreateRotationY(number * GoldenAngle + Time.Phase(.76f / away));
    }

    /// <summary>
    /// Below the runner, where an upright window would have nothing but clouds. It rises out of them and sinks back with the camera,
    /// whose picture would else cut it off at the top.
    /// </summary>
    static Matrix4x4 Balloon(int number, float height)
    {
        float time = Time.Phase(.11f) + number * 2;
        float floats = 7.5f + number % 2 * 1.5f + .4f * MathF.Cos(time);
        return Matrix4x4.CreateRotationZ(.05f * MathF.Sin(time))
            * Matrix4x4.CreateScale(Maths.SmoothStep(1, 5, height) * (.6f + number % 3 * .1f))
            * Matrix4x4.CreateTranslation(0, Math.Min(floats, height - 4), 19 + number % 3 * 5)
            * Matrix4x4.CreateRotationY((number + .5f) * MathF.Tau / Balloons);
    }
}
