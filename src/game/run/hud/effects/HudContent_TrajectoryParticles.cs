namespace Farlane.Game;

/// <summary>Small pictures that fly from the runner to a place on the HUD, each along half an ellipse. They rest while the HUD is hidden.</summary>
public abstract class HudContent_TrajectoryParticles : Component
{
    const float TurnBetweenItems = 140;

    [Authored] protected int m_poolSize = 20;

    /// <summary>The first of the pool.</summary>
    [Authored] SceneObject m_sourceObject = null!;

    /// <summary>Without one the target is a named reference of an overlay.</summary>
    [Authored] SceneObject? m_targetObject;
    [Authored] string m_referenceOverlayID = "s_overlay_ring_banking";
    [Authored] string m_referenceObjectID = "BankingTarget";
    [Authored] string m_boneID = "kst_Bip";

    /// <summary>Flights a second.</summary>
    [Authored] float m_travelSpeed = 1.5f;

    /// <summary>Items released a second.</summary>
    [Authored] float m_bankingSpeed = 50;

    /// <summary>Runs down; an item starts at each whole number that it leaves.</summary>
    protected float m_itemsToRelease;

    PoolEntry[] m_itemsPool = [];
    int m_currentEntry;

    SceneObject? Target => m_targetObject ??= OverlaySystem.Instance.FindOverlayRoot(m_referenceOverlayID)?.GetNamedReference(m_referenceObjectID);

    /// <summary>Asked in each frame, before items are released.</summary>
    protected abstract void CheckItemsToRelease();

    /// <summary>How far a new item swings out to the left of its way, in lengths of it.</summary>
    protected abstract float BuildTrajectory();

    protected virtual void ResetPools()
    {
        m_itemsToRelease = 0;
        foreach (PoolEntry entry in m_itemsPool)
            entry.Item.Active = false;
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("PrepareHudNewGame", this);
        CreatePool();
    }

    /// <summary>After the camera: the runner rises so fast that its last picture of him is half a metre behind.</summary>
    protected override void LateStep()
    {
        CheckItemsToRelease();
        if (Target is not { } target)
            return;
        ReleaseItems(target.Transform.Position.AsVector2());
        foreach (ref PoolEntry entry in m_itemsPool.AsSpan())
            if (entry.Item.Active)
                Fly(ref entry, target.Transform.Position.AsVector2());
    }

    void CreatePool()
    {
        m_sourceObject.Active = false;
        m_itemsPool = new PoolEntry[m_poolSize];
        for (int i = 0; i < m_poolSize; i++)
        {
            SceneObject item = i == 0 ? m_sourceObject : m_sourceObject.Copy(m_sourceObject.Parent);
            item.Active = false;
            item.Transform.LocalRotation = Turning.OnScreen(TurnBetweenItems * i);
            m_itemsPool[i] = new PoolEntry { Item = item };
        }
    }

    void Event_PrepareHudNewGame() => ResetPools();

    void ReleaseItems(Vector2 destiny)
    {
        int before = (int)m_itemsToRelease;
        m_itemsToRelease = Math.Max(0, m_itemsToRelease - m_bankingSpeed * Time.Delta);
        for (int due = before - (int)m_itemsToRelease; due > 0; due--)
        {
            m_currentEntry = (m_currentEntry + 1) % m_itemsPool.Length;
            ref PoolEntry entry = ref m_itemsPool[m_currentEntry];
            entry.Origin = RunnerOnScreen.Of(m_boneID);
            entry.Bulge = BuildTrajectory();
            entry.Progress = 0;
            entry.Item.Active = true;
        }
    }

    void Fly(ref PoolEntry entry, Vector2 destiny)
    {
        entry.Progress += m_travelSpeed * Time.Delta;
        entry.Item.Active = entry.Progress < 1;
        Vector2 way = destiny - entry.Origin, aside = new(-way.Y, way.X);
        (float sin, float cos) = MathF.SinCos(entry.Progress * MathF.PI);
        entry.Item.Transform.Position = new Vector3(entry.Origin + way * (1 - cos) / 2 + aside * entry.Bulge * sin, 0);
    }

    struct PoolEntry
    {
        public SceneObject Item;
        public Vector2 Origin;
        public float Bulge;
        public float Progress;
    }
}
