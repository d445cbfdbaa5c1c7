namespace Farlane.Game;

/// <summary>The icons of the boosters that were taken into the run. Each jumps when its booster pays.</summary>
public sealed class HudContent_BoostersUGUI : Component
{
    static readonly PowerUps.Type[] s_kinds =
    [
        PowerUps.Type.Booster_EnemyComboBonus, PowerUps.Type.Booster_RingStreakBonus, PowerUps.Type.Booster_SpringBonus,
        PowerUps.Type.Booster_GoldenEnemy, PowerUps.Type.Booster_ScoreMultiplier,
    ];

    /// <summary>Enemy combo, ring streak, spring, golden enemy, score.</summary>
    [Authored] Sprite[] m_boosterIcons = [];
    [Authored] Animator m_boostersAnimator = null!;

    // By slot.
    [Authored] Image[] m_boosterImages = [];
    [Authored] Animator[] m_boosterAnimations = [];

    [Authored] AudioClip? m_enemyComboAudio;
    [Authored] AudioClip? m_ringStreakAudio;

    public void InitialiseDisplay()
    {
        for (int slot = 0; slot < m_boosterImages.Length; slot++)
        {
            Sprite? icon = GetSpriteForBooster((PowerUps.Type)Boosters.GetActiveBoosters[slot]);
            m_boosterImages[slot].Override = icon;
            m_boosterAnimations[slot].Object.Active = icon is not null;
        }
    }

    public void ShowBoosters()
    {
        m_boostersAnimator.Object.Active = true;
        m_boostersAnimator.Trigger("show");
    }

    public void HideBoosters() => m_boostersAnimator.Object.Active = false;

    public Sprite? GetSpriteForBooster(PowerUps.Type booster) => Array.IndexOf(s_kinds, booster) is >= 0 and int index ? m_boosterIcons[index] : null;

    /// <summary>-1 for one that is not in the run.</summary>
    public static int BoosterSlot(PowerUps.Type booster) => Array.IndexOf(Boosters.GetActiveBoosters, (int)booster);

    public void PlayAudio(PowerUps.Type booster)
    {
        if (booster == PowerUps.Type.Booster_EnemyComboBonus)
            Audio.PlayClip(m_enemyComboAudio, loop: false);
        else if (booster == PowerUps.Type.Booster_RingStreakBonus)
            Audio.PlayClip(m_ringStreakAudio, loop: false);
    }

    protected override void Wake()
        => EventDispatch.RegisterInterests(this, "OnNewGameStarted", "PrepareHudNewGame", "OnBossBattlePhaseStart", "OnBoosterActivated");

    void Event_OnNewGameStarted() => InitialiseDisplay();

    void Event_PrepareHudNewGame() => ShowBoosters();

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        bool? isFight = BossPhases.IsFight(currentPhase);
        if (isFight == true)
            HideBoosters();
        else if (isFight == false)
            ShowBoosters();
    }

    void Event_OnBoosterActivated(PowerUps.Type boosterActivated)
    {
        int slot = BoosterSlot(boosterActivated);
        if (slot < 0)
            return;
        m_boosterAnimations[slot].Trigger("highlight");
        PlayAudio(boosterActivated);
    }
}
