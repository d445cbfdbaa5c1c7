namespace Farlane.Game;

// The names of the track's templates become triggers; each that he passes shows a prompt and frees the move it teaches.
public sealed partial class TutorialSystem
{
    const float RetryRunUp = 5;

    // The first that a template's name contains decides.
    static readonly (string Key, DialogType Type)[] s_triggerKeys =
    [
        ("tutorialjumpbegin", DialogType.JumpBegin),
        ("tutorialjumphint", DialogType.JumpHint),
        ("tutorialjumpend", DialogType.JumpEnd),
        ("tutorialrollbegin", DialogType.RollBegin),
        ("tutorialrollhint", DialogType.RollHint),
        ("tutorialrollend", DialogType.RollEnd),
        ("tutorialstrafebegin", DialogType.StrafeBegin),
        ("tutorialstrafehint", DialogType.StrafeHint),
        ("tutorialstrafeend", DialogType.StrafeEnd),
        ("tutorialattackbegin", DialogType.AttackBegin),
        ("tutorialattackhint", DialogType.AttackHint),
        ("tutorialattackend", DialogType.AttackEnd),
        ("tutorialbank", DialogType.Bank),
        ("tutorialdashgetrings", DialogType.DashRings),
        ("tutorialdashpressbutton", DialogType.DashButton),
        ("tutorialdashautotrigger", DialogType.Undefined),
        ("tutorialdashfinish", DialogType.DashFinish),
        ("skorrin", DialogType.SkorrinJump),
        ("tutorialend", DialogType.Complete),
    ];

    [Authored] int m_maximumNumberOfTrackTutorialDialogs = 128;

    /// <summary>How far before a gap with enemies its prompt comes.</summary>
    [Authored] float m_skorrinJumpPushForward = 30;

    // From the start of the lesson's template.
    [Authored] float m_distanceOffsetForPopupStrafeTrigger;
    [Authored] float m_distanceOffsetForPopupJumpTrigger;
    [Authored] float m_distanceOffsetForPopupRollTrigger;
    [Authored] float m_distanceOffsetForPopupAttackTrigger;
    [Authored] float m_distanceOffsetForPopupSkorrinJumpTrigger;
    [Authored] float m_distanceOffsetForPopupDashButtonTrigger;

    // Track distances before which a lesson's move stays locked, even after its prompt.
    [Authored] float m_distanceOffsetForStrafeControl;
    [Authored] float m_distanceOffsetForJumpControl;
    [Authored] float m_distanceOffsetForRollControl;
    [Authored] float m_distanceOffsetForAttackControl;
    [Authored] float m_distanceOffsetForSkorrinJumpControl;

    readonly List<DialogTriggerDescription> m_dialogTriggers = [];

    int m_dialogToCheck;
    DialogType m_requestType;
    float m_cachedDistance;

    // For the analytics only.
    int[] m_progressCounts = [];
    int m_previousSection = -1;
    float m_deceleration;
    float m_time;

    public enum DialogType
    {
        Undefined,
        JumpBegin,
        JumpHint,
        JumpEnd,
        RollBegin,
        RollHint,
        RollEnd,
        StrafeBegin,
        StrafeHint,
        StrafeEnd,
        AttackBegin,
        AttackHint,
        AttackEnd,
        Complete,
        DashRings,
        DashButton,
        DashAutoTrigger,
        DashFinish,
        SkorrinJump,
        SkorrinTap,
        Bank,
        Skorrin,
        Retry,
    }

    readonly record struct DialogTriggerDescription(DialogType Type, float Distance);

    public void NotifyTemplate(string name, float distance)
    {
        if (!TrackTutorialActive || m_dialogTriggers.Count >= m_maximumNumberOfTrackTutorialDialogs)
            return;
        DialogType type = s_triggerKeys.FirstOrDefault(trigger => name.Contains(trigger.Key, StringComparison.OrdinalIgnoreCase)).Type;
        if (type != DialogType.Undefined)
            m_dialogTriggers.Add(new DialogTriggerDescription(type, distance + PopupOffsetOf(type)));
    }

    public void NotifySkorrinGap(float distance)
    {
        if (m_dialogTriggers is [.., { Type: DialogType.SkorrinJump }])
            m_dialogTriggers[^1] = new DialogTriggerDescription(DialogType.SkorrinJump, distance - m_skorrinJumpPushForward);
    }

    /// <summary>Where a rewind takes him: just before the last prompt.</summary>
    public float getPreviousDialogStartPosition() => m_dialogToCheck > 0 ? m_dialogTriggers[m_dialogToCheck - 1].Distance - RetryRunUp : 0;

    float PopupOffsetOf(DialogType type) => type switch
    {
        DialogType.StrafeBegin => m_distanceOffsetForPopupStrafeTrigger,
        DialogType.JumpBegin => m_distanceOffsetForPopupJumpTrigger,
        DialogType.RollBegin => m_distanceOffsetForPopupRollTrigger,
        DialogType.AttackBegin => m_distanceOffsetForPopupAttackTrigger,
        DialogType.SkorrinJump => m_distanceOffsetForPopupSkorrinJumpTrigger,
        DialogType.DashButton => m_distanceOffsetForPopupDashButtonTrigger,
        _ => 0,
    };

    void ForgetPrompts()
    {
        m_dialogTriggers.Clear();
        m_dialogToCheck = 0;
        m_time = 0;
        m_progressCounts = new int[m_maximumNumberOfTrackTutorialDialogs];
    }

    void FireNextTrigger()
    {
        if (m_dialogToCheck >= m_dialogTriggers.Count || m_cachedDistance <= m_dialogTriggers[m_dialogToCheck].Distance)
            return;
        DialogType type = m_dialogTriggers[m_dialogToCheck].Type;
        if (type != DialogType.SkorrinJump || !SpeedBoost.IsOn)
        {
            m_requestType = type;
            m_progressCounts[m_dialogToCheck]++;
            ReportProgress();
        }
        m_dialogToCheck++;
    }

    void ReportProgress()
    {
        GameAnalytics.Instance?.TutorialProgress(m_progressCounts, m_previousSection, m_deceleration, m_time);
        m_deceleration = 0;
        m_previousSection = m_dialogToCheck;
    }

    void ProcessRequests()
    {
        DialogType request = m_requestType;
        m_requestType = DialogType.Undefined;
        switch (request)
        {
            case DialogType.StrafeBegin:
                EventDispatch.GenerateEvent("TutorialStrafeBegin");
                StartRoutine(DelayFunctionCallTillDistance(() => EnableStrafe(left: true, right: false), m_distanceOffsetForStrafeControl));
                break;
            case DialogType.JumpBegin:
                Teach("TutorialJumpBegin", EnableJump, m_distanceOffsetForJumpControl);
                break;
            case DialogType.RollBegin:
                Teach("TutorialRollBegin", EnableRoll, m_distanceOffsetForRollControl);
                break;
            case DialogType.AttackBegin:
                Teach("TutorialAttackBegin", EnableRoll, m_distanceOffsetForAttackControl);
                break;
            case DialogType.SkorrinJump:
                Teach("TutorialSkorrinJump", EnableJump, m_distanceOffsetForSkorrinJumpControl);
                break;
            case DialogType.DashRings:
                TellOnFoot("TutorialCollectRings", "OnAutoFillEnabled");
                break;
            case DialogType.DashButton:
                TellOnFoot("TutorialPressToDash", "OnAutoFillEnabled");
                break;
            case DialogType.DashAutoTrigger:
                TellOnFoot(SpeedBoost.IsDash ? [] : ["OnDashAutoTrigger"]);
                break;
            case DialogType.DashFinish:
                TellOnFoot("OnAutoFillDisabled", "OnDashStop");
                break;
            case DialogType.Bank:
                TellOnFoot("TutorialBankRings");
                break;
            case DialogType.Retry:
                EventDispatch.GenerateEvent("TutorialRetryShow");
                break;
        }
    }

    void Teach(string prompt, Action<bool> enableMove, float fromDistance)
    {
        EventDispatch.GenerateEvent(prompt);
        StartRoutine(DelayFunctionCallTillDistance(() => enableMove(true), fromDistance));
        StartRoutine(DelayFunctionCallTillDistance(() => EnableStrafe(left: true, right: true), fromDistance));
    }

    void TellOnFoot(params ReadOnlySpan<string> eventNames)
    {
        KeepOnFoot();
        foreach (string name in eventNames)
            EventDispatch.GenerateEvent(name);
    }

    void KeepOnFoot()
    {
        EnableJump(false);
        EnableRoll(false);
    }

    IEnumerator DelayFunctionCallTillDistance(Action function, float targetDistance)
    {
        while (m_cachedDistance < targetDistance)
            yield return null;
        function();
    }
}
