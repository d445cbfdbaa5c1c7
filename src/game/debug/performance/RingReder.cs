namespace Farlane.Game;

/// <summary>Draws stored rings as flat panels with one draw call each, to compare with <see cref="RingRender"/>, which needs one for all.</summary>
public sealed class RingReder : Component
{
    const int FrameCount = 32;
    const float RingSize = 2.4f;

    // The panel lies flat; this stands it up.
    static readonly Quaternion BillboardOrientation = Maths.Around(Vector3.UnitX, 90);

    [Authored] Material RingMaterial = null!;
    [Authored] int FramePerSecond = 20;

    readonly Mesh PanelRingMesh = MakePanel();
    float currentFpsTime;

    [Authored] public FakeRingDataStorage FakeRingData { get; set; } = new();

    /// <summary>Counted as an animation would be. The picture has one frame only.</summary>
    public int currentFrame { get; private set; }

    protected override void Step()
    {
        Vector3 eye = Camera.Main?.Transform.Position ?? Vector3.Zero;
        for (int i = FakeRingData.ListRingDatas.Count - 1; i >= 0; i--)
        {
            Vector3 place = FakeRingData.ListRingDatas[i].Position;
            Quaternion facing = Maths.LookRotation(eye - place, Vector3.UnitY) * BillboardOrientation;
            Matrix4x4 world = Matrix4x4.CreateScale(RingSize) * Matrix4x4.CreateFromQuaternion(facing) * Matrix4x4.CreateTranslation(place);
            Draw.Mesh(PanelRingMesh, RingMaterial, world);
        }
        CountFrames();
    }

    void CountFrames()
    {
        float timePerFrame = 1f / FramePerSecond;
        currentFpsTime += Time.Delta;
        if (currentFpsTime < timePerFrame)
            return;
        currentFrame = (currentFrame + 1) % FrameCount;
        currentFpsTime -= timePerFrame;
    }

    static Mesh MakePanel()
    {
        static Vertex Corner(float u, float v)
            => new() { Position = new(.5f - u, 0, .5f - v), Normal = Vector3.UnitY, Uv = new(u, v), Colour = Vector4.One };

        var panel = new Mesh { Name = "ring panel" };
        panel.Set([Corner(1, 1), Corner(0, 1), Corner(1, 0), Corner(0, 0)], [0, 2, 1, 1, 2, 3]);
        return panel;
    }
}
