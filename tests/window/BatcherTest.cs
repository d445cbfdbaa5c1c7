using Farlane.Window;

namespace Farlane.Tests;

public class BatcherTest
{
    readonly Material m_stone = new(), m_water = new() { Queue = 2100 }, m_glass = new() { Queue = 3000 }, m_smoke = new() { Queue = 3000 };
    readonly List<DrawList.Item> m_items = [];
    readonly List<Matrix4x4> m_matrices = [];
    readonly Batcher m_batcher = new(thrift: 1);

    [Fact]
    public void Equal_solid_things_are_one_draw_and_transparent_ones_come_last_from_far_to_near()
    {
        Put(m_glass, 0, 10);
        Put(m_water, 0, 5);
        Put(m_stone, 0, 30);
        Put(m_smoke, 0, 20);
        Put(m_glass, 0, 40);
        Put(m_stone, 0, 8);
        Gather();

        Assert.Equal([(m_stone, 2), (m_water, 1), (m_glass, 1), (m_smoke, 1), (m_glass, 1)], m_batcher.Batches.ToArray().Select(batch => (batch.Material, batch.Instances)));
        Assert.Equal([8, 30, 5, 40, 20, 10], m_batcher.Instances.ToArray().Select(instance => instance.Z.W));
    }

    [Theory]
    [InlineData(10.5f, 10, 0, true)]
    [InlineData(13, 10, 0, false)]
    [InlineData(0, -5, 0, false)]
    [InlineData(0, 110, 0, false)]
    [InlineData(0, 10, 3, false)]
    public void What_the_view_cannot_see_is_left_out(float x, float z, int layer, bool isDrawn)
    {
        Put(m_stone, x, z, layer);
        Gather();
        Assert.Equal(isDrawn, !m_batcher.Batches.IsEmpty);
    }

    [Fact]
    public void Figures_keep_their_own_bones()
    {
        Put(m_stone, 0, 10, bones: 2);
        Put(m_stone, 0, 20, bones: 2);
        Gather();
        Assert.Equal([1, 4], m_batcher.Batches.ToArray().Select(batch => batch.FirstBone));
    }

    void Put(Material material, float x, float z, int layer = 0, int bones = 0)
    {
        m_items.Add(new DrawList.Item(Primitives.Square, material, layer, m_matrices.Count, 1, bones));
        m_matrices.AddRange(Enumerable.Repeat(Matrix4x4.CreateTranslation(x, 0, z), 1 + bones));
    }

    void Gather()
        => m_batcher.Gather([.. m_items], [.. m_matrices], new Batcher.Sight(new Frustum(Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(MathF.PI / 2, 1, .3f, 100)), Vector3.Zero, Mask: 1));
}
