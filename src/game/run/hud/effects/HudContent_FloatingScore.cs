namespace Farlane.Game;

/// <summary>Lets "+250" rise from the runner. Points of one kind that follow each other closely add up in one label; others stack below it.</summary>
public sealed class HudContent_FloatingScore : MonoSingleton<HudContent_FloatingScore>
{
    /// <summary>Seconds for which a label takes more points, and has new ones put below it.</summary>
    const float ScoreReuseTime = 1.5f;

    /// <summary>A text, an image and a canvas group. It is the first of the pool.</summary>
    [Authored] SceneObject m_sourceObject = null!;
    [Authored] int m_floatingScorePoolNum = 7;
    [Authored] float m_floatingScoreTime = 2.5f;

    // Over a label's life, 0 to 1. Lengths are units of the page.
    [Authored] Curve m_floatingScoreSpeed = Curve.Flat(0);
    [Authored] Curve m_floatingScoreAlpha = Curve.Flat(1);
    [Authored] Curve m_floatingScoreScale = Curve.Flat(1);

    [Authored] string m_floatingScoreSource = "kst_Bip";

    /// <summary>Upwards.</summary>
    [Authored] float m_floatingScoreSourceOffset;

    /// <summary>By <see cref="ScoreTracker.ScoreNotify"/>.</summary>
    [Authored] Sprite[] m_scoreIcons = [];

    PoolEntry[] m_floatingScorePool = [];
    int m_currentScoreEntry;
    double m_lastScoreSpawnedTime;

    public void Initialise()
    {
        foreach (PoolEntry entry in m_floatingScorePool)
            entry.IsInUse = false;
    }

    /// <summary>Without an icon the points go into any fresh label.</summary>
    public void SpawnFloatingScore(int score, Sprite? icon)
    {
        if (!HudDisplay.DisplayHud || score <= 0)
            return;
        PoolEntry entry = FindEntryToUse(icon) ?? Begin(icon);
        entry.ShownAt = Time.Now;
        entry.Show(entry.DisplayedScore + score);
        Animate(entry);
    }

    protected override void Wake()
    {
        base.Wake();
        EventDispatch.RegisterInterest("OnScoreIncreased", this);
        CreateScorePool();
    }

    /// <summary>Time may have gone on while the HUD was hidden, as on the revive page.</summary>
    protected override void OnEnabled() => Step();

    protected override void Step()
    {
        foreach (PoolEntry entry in m_floatingScorePool)
        {
            if (!entry.IsInUse)
                continue;
            entry.IsInUse = entry.RunningTime < m_floatingScoreTime;
            Animate(entry);
        }
    }

    void CreateScorePool()
    {
        m_floatingScorePool = new PoolEntry[m_floatingScorePoolNum];
        for (int i = 0; i < m_floatingScorePool.Length; i++)
        {
            var entry = new PoolEntry(i == 0 ? m_sourceObject : m_sourceObject.Copy(m_sourceObject.Parent)) { IsInUse = false };
            // Each icon and a number stand in some label, to be drawn when the page is prepared.
            entry.Icon.Sprite = m_scoreIcons[i % m_scoreIcons.Length];
            entry.Show(1000);
            m_floatingScorePool[i] = entry;
        }
    }

    /// <summary>What a blow on a boss has earned pops up on the boss.</summary>
    void Event_OnScoreIncreased(int score, ScoreTracker.ScoreNotify notify, bool fromBoss)
    {
        if (!fromBoss)
            SpawnFloatingScore(score, m_scoreIcons[(int)notify]);
    }

    PoolEntry? FindEntryToUse(Sprite? icon)
    {
        if (Time.RealNow - m_lastScoreSpawnedTime >= ScoreReuseTime)
            return null;
        foreach (PoolEntry entry in m_floatingScorePool)
            if (entry.IsFresh && (icon is null || entry.Icon.Sprite == icon))
                return entry;
        return null;
    }

    /// <summary>The next in turn, even if it is still rising.</summary>
    PoolEntry Begin(Sprite? icon)
    {
        m_lastScoreSpawnedTime = Time.RealNow;
        Vector2 start = CalculateStartPosition();
        m_currentScoreEntry = (m_currentScoreEntry + 1) % m_floatingScorePool.Length;
        PoolEntry entry = m_floatingScorePool[m_currentScoreEntry];
        (entry.IsInUse, entry.DisplayedScore) = (true, 0);
        (entry.Icon.Sprite, entry.Icon.Enabled) = (icon, icon is not null);
        entry.Rect.AnchoredPosition = start;
        return entry;
    }

    Vector2 CalculateStartPosition()
    {
        RectTransform? lowest = null;
        foreach (PoolEntry entry in m_floatingScorePool)
            if (entry.IsFresh && (lowest is null || entry.Rect.AnchoredPosition.Y < lowest.AnchoredPosition.Y))
                lowest = entry.Rect;
        return lowest is null ? AboveRunner() : lowest.AnchoredPosition - Vector2.UnitY * lowest.SizeDelta.Y;
    }

    Vector2 AboveRunner()
    {
        var page = (RectTransform)Transform;
        Vector2 wanted = page.FromScreen(RunnerOnScreen.Of(m_floatingScoreSource)) + Vector2.UnitY * m_floatingScoreSourceOffset;
        Vector2 room = (page.Area.Size - m_floatingScorePool[0].Rect.SizeDelta) / 2;
        return Vector2.Clamp(wanted, -room, room);
    }

    void Animate(PoolEntry entry)
    {
        float life = entry.RunningTime / m_floatingScoreTime;
        entry.Rect.LocalScale = new Vector3(m_floatingScoreScale.At(life));
        entry.Rect.AnchoredPosition += Vector2.UnitY * m_floatingScoreSpeed.At(life) * Time.Delta;
        entry.Group.Opacity = m_floatingScoreAlpha.At(life);
    }

    sealed class PoolEntry(SceneObject root)
    {
        readonly Text m_label = root.Need<Text>(Reach.AllChildren);

        public RectTransform Rect { get; } = root.Need<RectTransform>();
        public Image Icon { get; } = root.Need<Image>(Reach.AllChildren);
        public CanvasGroup Group { get; } = root.Need<CanvasGroup>();
        public double ShownAt { get; set; }
        public long DisplayedScore { get; set; }

        public bool IsInUse { get => root.Active; set => root.Active = value; }
        public float RunningTime => (float)(Time.Now - ShownAt);
        public bool IsFresh => IsInUse && RunningTime < ScoreReuseTime;

        public void Show(long score)
        {
            DisplayedScore = score;
            Span<char> room = stackalloc char[1 + LanguageUtils.LongestNumber];
            room[0] = '+';
            m_label.Write(room[..(1 + LanguageUtils.FormatNumber(score, room[1..]).Length)]);
        }
    }
}
