namespace Farlane.Engine;

/// <summary>Steps all particle systems that are alive, and draws those of the world as one item for the camera that sees them.</summary>
static class ParticleSystems
{
    /// <summary>Beyond this distance from the camera, deep in the fog, nothing is drawn and loops rest.</summary>
    const float Sight = 170;

    /// <summary>Effects this far behind the camera cannot reach into its picture.</summary>
    const float Behind = 12;

    /// <summary>When the camera's speed changes by more than this in one frame, that was a cut.</summary>
    const float Jolt = 50;

    [Kept] static readonly int[] s_triangles = [.. Enumerable.Range(0, ParticleBrush.MostQuads).SelectMany(TrianglesOf)];
    [Kept] static readonly List<Mesh> s_meshes = [NewMesh()];
    [Kept] static readonly ParticleBrush s_brush = new();

    static readonly List<ParticleSystem> s_alive = new(256);
    static readonly List<(ParticleSystem System, float Distance)> s_seen = new(256);
    static Material? s_material;
    static Camera? s_main;
    static Vector3 s_eyeSpeed, s_measuredSpeed;

    /// <summary>Empty, and everybody's: good until the next question.</summary>
    internal static ParticleBrush CleanBrush
    {
        get
        {
            s_brush.Clear();
            return s_brush;
        }
    }

    /// <summary>How fast the main camera travels, without its swings to the side.</summary>
    internal static Vector3 Pace { get; private set; }

    /// <summary>Where the main camera is.</summary>
    internal static Vector3 Eye { get; private set; }

    /// <summary>The game seconds of this step.</summary>
    internal static float Delta { get; private set; }

    internal static void Add(ParticleSystem system)
    {
        if (!s_alive.Contains(system))
            s_alive.Add(system);
    }

    /// <summary>After the late steps, when bones and cameras stand where they will be seen.</summary>
    /// <param name="timeRan">From the frame's beginning. When time goes on in the middle of it, what the particles follow has not moved yet.</param>
    internal static void StepAll(bool timeRan)
    {
        Delta = timeRan ? Time.Delta : 0;
        FollowCamera();
        int kept = 0;
        for (int i = 0; i < s_alive.Count; i++)
        {
            ParticleSystem system = s_alive[i];
            if (!system.IsAlive)
                continue;
            if (!MayRest(system))
                system.Advance();
            s_alive[kept++] = system;
        }
        s_alive.RemoveRange(kept, s_alive.Count - kept);
    }

    internal static void AddAll(DrawList list)
    {
        int meshes = 0;
        foreach (Camera camera in Camera.All)
        {
            ReadOnlySpan<Vertex> corners = Paint(camera);
            if (corners.IsEmpty)
                continue;
            Mesh mesh = MeshAt(meshes++);
            mesh.Set(corners, s_triangles.AsSpan(0, corners.Length / 4 * 6));
            s_material ??= Assets.Find<Material>("particle") ?? new Material { Shader = "particle", Queue = 3500 };
            list.Add(mesh, s_material, Matrix4x4.Identity, s_seen[0].System.Object.Layer);
        }
    }

    static void FollowCamera()
    {
        Camera? before = s_main;
        s_main = Camera.Main;
        Vector3 stoodAt = Eye;
        Eye = s_main?.Transform.Position ?? Vector3.Zero;
        if (s_main is null || s_main != before || Delta <= 0)
            return;
        Vector3 measuredBefore = s_measuredSpeed;
        s_measuredSpeed = (Eye - stoodAt) / Delta;
        if (Vector3.Distance(s_measuredSpeed, measuredBefore) > Jolt)
            return;
        s_eyeSpeed = s_measuredSpeed;
        Vector3 right = s_main.Transform.Right;
        Pace = s_eyeSpeed - right * Vector3.Dot(s_eyeSpeed, right);
    }

    static bool MayRest(ParticleSystem system) => system is { IsOnPage: false, IsPlaying: true, Effect.Loops: true }
        && s_main is not null && Sees(s_main, system) && Vector3.Distance(system.Transform.Position, Eye) > Sight;

    static bool Sees(Camera camera, ParticleSystem system) => (camera.Mask & 1u << system.Object.Layer) != 0;

    /// <summary>Particles can face only one camera: the main one, or else the first that sees their layer.</summary>
    static Camera? CameraOf(ParticleSystem system)
    {
        if (s_main is not null && Sees(s_main, system))
            return s_main;
        foreach (Camera camera in Camera.All)
            if (Sees(camera, system))
                return camera;
        return null;
    }

    static ReadOnlySpan<Vertex> Paint(Camera camera)
    {
        Transform lens = camera.Transform;
        (Vector3 eye, Vector3 forward) = (lens.Position, lens.Forward);
        s_seen.Clear();
        foreach (ParticleSystem system in s_alive)
        {
            Vector3 away = system.Middle - eye;
            if (!system.IsOnPage && away.Length() <= Sight && Vector3.Dot(away, forward) > -Behind && CameraOf(system) == camera)
                InsertFarToNear(system, away.Length());
        }
        if (s_seen.Count == 0)
            return [];
        var view = new ParticleView(eye, lens.Right, lens.Up, camera == s_main ? s_eyeSpeed : Vector3.Zero);
        ParticleBrush brush = CleanBrush;
        foreach ((ParticleSystem system, _) in s_seen)
            system.Draw(brush, view);
        return brush.Corners;
    }

    /// <summary>Effects at one place keep the order in which they began, so that they do not flicker.</summary>
    static void InsertFarToNear(ParticleSystem system, float distance)
    {
        int place = s_seen.Count;
        while (place > 0 && s_seen[place - 1].Distance < distance - .5f)
            place--;
        s_seen.Insert(place, (system, distance));
    }

    static Mesh MeshAt(int index)
    {
        if (index == s_meshes.Count)
            s_meshes.Add(NewMesh());
        return s_meshes[index];
    }

    /// <summary>As large at once as it can ever be, so that the first big burst of a run allocates nothing.</summary>
    static Mesh NewMesh() => new(ParticleBrush.MostQuads * 4) { Name = "particles" };

    static int[] TrianglesOf(int quad) => [quad * 4, quad * 4 + 1, quad * 4 + 2, quad * 4, quad * 4 + 2, quad * 4 + 3];
}
