namespace Farlane.Game;

/// <summary>Keeps the courier out of sight between runs, and puts him on his mark, running, when one begins.</summary>
public sealed class KestroMenuAnimationsControl : Component
{
    const float ParkingHeight = 10000;

    [Authored] float m_onEnterGameDelay;
    [Authored] SceneObject? m_onEnterGameReciever;
    [Authored] float m_onEnterPreRunDelay;
    [Authored] SceneObject? m_onEnterPreRunReciever;

    /// <summary>For the caller to run, before the game is entered.</summary>
    public IEnumerator GameIntroSequenceStart()
    {
        StopRoutines();
        return NewGameIntroSequenceStart();
    }

    /// <summary>For the caller to run, when the game has been entered.</summary>
    public IEnumerator GameIntroSequenceEnd()
    {
        (SceneObject? receiver, float delay) = HudContent_PlayerGoalsUGUI.CanShow
            ? (m_onEnterPreRunReciever, m_onEnterPreRunDelay)
            : (m_onEnterGameReciever, m_onEnterGameDelay);
        if (receiver is not null)
        {
            for (float waited = 0; waited < delay;)
            {
                waited += Time.Delta;
                yield return null;
            }
            receiver.Send("OnClick");
        }
        yield return Wait.EndOfFrame;
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("CharacterLoaded", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_CharacterLoaded() => Park();

    void Event_ResetGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Menu)
            Park();
    }

    static IEnumerator NewGameIntroSequenceStart()
    {
        EventDispatch.GenerateEvent("OnNewGameAboutToStart");
        Kestro.Transform?.Place(Vector3.Zero, Quaternion.Identity);
        Kestro.AnimationControl?.RestartRun();
        yield return Wait.EndOfFrame;
    }

    static void Park() => Kestro.Transform?.Position = Vector3.UnitY * ParkingHeight;
}
