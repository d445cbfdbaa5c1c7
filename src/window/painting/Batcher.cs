using System.Runtime.InteropServices;
using Farlane.Engine;

namespace Farlane.Window;

/// <summary>Turns what one view sees of a draw list into few draws: culled, at its level of detail, sorted, equal things together.</summary>
sealed class Batcher(float thrift)
{
    // Limbs reach beyond the box of a figure at rest.
    const float RoomForLimbs = 2;
    const int QueueShift = 48, MaterialShift = 32, MeshShift = 16;

    readonly List<Seen> m_seen = new(4096);
    readonly List<ulong> m_keys = new(4096);
    readonly List<int> m_order = new(4096);
    readonly List<Instance> m_instances = new(4096);
    readonly List<Batch> m_batches = new(512);
    readonly Dictionary<Asset, int> m_numbers = new(512, ReferenceEqualityComparer.Instance);

    /// <summary>Copies of one mesh in one material, or one figure with its bones among the list's matrices.</summary>
    internal record struct Batch(Mesh Mesh, Material Material, int FirstInstance, int Instances, int FirstBone, int Bones);

    /// <param name="Eye">Where detail and order are judged from.</param>
    internal readonly record struct Sight(Frustum Room, Vector3 Eye, uint Mask, bool IsOfShadows = false, Material? Sky = null);

    readonly record struct Seen(Mesh Mesh, Material Material, Colour Tint, int Matrix, int Bones);

    internal ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(m_batches);
    internal ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(m_instances);

    internal void Gather(ReadOnlySpan<DrawList.Item> items, ReadOnlySpan<Matrix4x4> matrices, in Sight sight)
    {
        m_seen.Clear();
        m_keys.Clear();
        m_order.Clear();
        m_numbers.Clear();
        foreach (ref readonly DrawList.Item item in items)
            if ((sight.Mask >> item.Layer & 1) != 0 && (!sight.IsOfShadows || item.Material is { CastsShadow: true, Queue: < Material.DecalQueue }))
                Cull(item, matrices, sight);
        if (sight.Sky is { } sky)
            Add(new Seen(Primitives.Dome, sky, Colour.White, Matrix: -1, Bones: 0), 0);
        CollectionsMarshal.AsSpan(m_keys).Sort(CollectionsMarshal.AsSpan(m_order));
        Join(matrices);
    }

    void Cull(in DrawList.Item item, ReadOnlySpan<Matrix4x4> matrices, in Sight sight)
    {
        Box bounds = item.Mesh.Bounds;
        float radius = bounds.Size.Length() / 2 * (item.Bones > 0 ? RoomForLimbs : 1);
        for (int at = item.First; at < item.First + item.Instances; at++)
        {
            ref readonly Matrix4x4 place = ref matrices[at];
            float scale = MathF.Sqrt(MathF.Max(place.X.LengthSquared(), MathF.Max(place.Y.LengthSquared(), place.Z.LengthSquared())));
            Vector3 middle = Vector3.Transform(bounds.Centre, item.Bones > 0 ? matrices[at + 1] : place);
            if (scale == 0 || !sight.Room.Touches(middle, radius * scale))
                continue;
            float distance = Vector3.Distance(middle, sight.Eye);
            Mesh level = item.Mesh.SeenFrom(distance / scale, thrift);
            if (!level.Triangles.IsEmpty)
                Add(new Seen(level, item.Material, item.Tint, at, item.Bones), distance);
        }
    }

    void Add(in Seen seen, float distance)
    {
        ulong queue = (ulong)Math.Clamp(seen.Material.Queue, 0, ushort.MaxValue) << QueueShift;
        // Positive floats are in the order of their bits.
        uint depth = BitConverter.SingleToUInt32Bits(distance);
        m_keys.Add(seen.Material.Queue >= Material.TransparentQueue
            ? queue | (ulong)~depth << MeshShift | (ushort)m_seen.Count
            : queue | NumberOf(seen.Material) << MaterialShift | NumberOf(seen.Mesh) << MeshShift | depth >> 16);
        m_order.Add(m_seen.Count);
        m_seen.Add(seen);
    }

    /// <summary>By first appearance, so that the same list gives the same picture.</summary>
    ulong NumberOf(Asset asset)
    {
        ref int number = ref CollectionsMarshal.GetValueRefOrAddDefault(m_numbers, asset, out bool isKnown);
        if (!isKnown)
            number = m_numbers.Count;
        return (ushort)number;
    }

    void Join(ReadOnlySpan<Matrix4x4> matrices)
    {
        m_batches.Clear();
        m_instances.Clear();
        foreach (int index in m_order)
        {
            Seen seen = m_seen[index];
            if (seen.Bones == 0 && Batches is [.., { Bones: 0 } last] && last.Mesh == seen.Mesh && last.Material == seen.Material)
                CollectionsMarshal.AsSpan(m_batches)[^1].Instances++;
            else
                m_batches.Add(new Batch(seen.Mesh, seen.Material, m_instances.Count, 1, seen.Matrix + 1, seen.Bones));
            m_instances.Add(Instance.Of(seen.Matrix < 0 ? Matrix4x4.Identity : matrices[seen.Matrix], seen.Tint));
        }
    }
}
