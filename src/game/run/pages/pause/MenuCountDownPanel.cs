namespace Farlane.Game;

/// <summary>
/// Three real seconds in which to find the road again before a paused run goes on. They wait while a dialog covers the road, as
/// a payment's late answer may.
/// </summary>
public sealed class MenuCountDownPanel : MenuRoot
{
    const int MAX_COUNT = 3;

    [Authored] ConvertDigitsToImages m_digit = null!;
    [Authored] QVPop m_pop = null!;

    /// <summary>Its fill runs out once a second.</summary>
    [Authored] Image m_secondBar = null!;
    [Authored] AudioClip? m_tickClip;
    [Authored] AudioClip? m_goClip;

    /// <summary>Seconds that follow the present one.</summary>
    public int m_currentCount = -1;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        EventDispatch.RegisterInterest("OnCountDownReset", this);
        Event_OnCountDownReset();
        StopRoutines();
        StartRoutine(CountDown());
    }

    protected override void Step()
    {
        if (IsShowing && !DialogStack.IsDialogShown)
            Kestro.Controller?.AwaitMoves();
    }

    public override void Hide()
    {
        StopRoutines();
        EventDispatch.UnregisterInterest("OnCountDownReset", this);
        base.Hide();
    }

    public override bool IsBackButtonAllowed() => false;

    void Event_OnCountDownReset() => m_digit.numberToParse = m_currentCount = MAX_COUNT;

    IEnumerator CountDown()
    {
        while (m_currentCount > 0)
        {
            m_digit.numberToParse = m_currentCount--;
            m_pop.Pop();
            UISoundEffectManager.Instance.PlayAudioClip(m_tickClip);
            for (float left = 1; left > 0; left -= DialogStack.IsDialogShown ? 0 : IndependantTimeDelta.AttendedDelta)
            {
                m_secondBar.Fill = left;
                yield return null;
            }
        }
        UISoundEffectManager.Instance.PlayAudioClip(m_goClip);
        GameState.RequestMode(GameState.Mode.Game);
        EventDispatch.GenerateEvent("OnGameResume");
    }
}
