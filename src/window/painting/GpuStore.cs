namespace Farlane.Window;

/// <summary>What the GPU holds for assets of one kind. What no frame has asked for in ten seconds is given back.</summary>
sealed class GpuStore<TAsset, THeld>(Func<THeld> make) where TAsset : class where THeld : GpuStore<TAsset, THeld>.Held
{
    const long KeptMilliseconds = 10_000;
    const int Room = 512;

    readonly Dictionary<TAsset, THeld> m_held = new(Room, ReferenceEqualityComparer.Instance);

    // Empty ones wait here, so that scenery which comes into sight in mid-run allocates nothing.
    readonly Stack<THeld> m_spare = new(Enumerable.Range(0, Room).Select(_ => make()));
    long m_now = Environment.TickCount64;

    internal abstract class Held
    {
        internal long LastUsed;

        /// <summary>Brings the GPU up to date with the asset.</summary>
        internal abstract void Take(TAsset asset);

        internal abstract void Release();
    }

    internal THeld this[TAsset asset]
    {
        get
        {
            if (!m_held.TryGetValue(asset, out THeld? held))
                m_held[asset] = held = m_spare.TryPop(out THeld? spare) ? spare : make();
            held.LastUsed = m_now;
            held.Take(asset);
            return held;
        }
    }

    /// <summary>Call after each frame.</summary>
    internal void ForgetUnused()
    {
        foreach ((TAsset asset, THeld held) in m_held)
        {
            if (m_now - held.LastUsed < KeptMilliseconds)
                continue;
            held.Release();
            m_spare.Push(held);
            m_held.Remove(asset);
        }
        m_now = Environment.TickCount64;
    }
}
