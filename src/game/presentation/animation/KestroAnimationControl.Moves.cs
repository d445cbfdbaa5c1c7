namespace Farlane.Game;

public partial class KestroAnimationControl
{
    const float StumbleFade = .1f;
    const float GlideFade = .2f;
    const float SplatFade = .2f;
    const float SplatWithoutClip = .5f;
    const float HopShareInJump = .7f;

    /// <summary>Where a hop begins while he still catches himself after the last one: he stands ready to leap.</summary>
    const float HopShareOutOfCatch = .2f;

    /// <summary>Before this a second lane change the same way lengthens the hop; later it takes another one.</summary>
    const float HopShareAtHeight = .4f;

    [Authored] string m_hopLeftName = "hopleft";
    [Authored] string m_hopRightName = "hopright";
    [Authored] string m_hopLeftEndAnimName = "";
    [Authored] string m_hopRightEndAnimName = "";

    /// <summary>The share of a lane change that its hop takes.</summary>
    [Authored] float hopLengthScale = .9f;
    [Authored] float m_hopCrossfadeDuration = .25f;
    [Authored] float m_derationBlendHopWhenJump = .1f;

    /// <summary>Where a hop begins that turns back at once; the further the first one has come, the earlier.</summary>
    [Authored] float m_hopWalkNormalizedPoint = .675f;
    [Authored] string m_stumbleAnimName = "";
    [Authored] string m_fallAnimName = "";
    [Authored] string m_glideAnimName = "";
    [Authored] string m_backwardsSplatAnim = "";
    [Authored] string m_forwardsSplatAnim = "";
    [Authored] string[] m_stationarySplatAnim = [];

    public enum SplatType
    {
        Stationary,
        Backwards,
        Forwards,
    }

    /// <summary>He has come to the new lane, and catches himself. The hop is over at once, so that the next one can begin.</summary>
    public void EndHop()
    {
        if (IsPlaying(m_hopLeftName))
            PlayAnimation(m_hopLeftEndAnimName);
        else if (IsPlaying(m_hopRightName))
            PlayAnimation(m_hopRightEndAnimName);
    }

    public void StartStumbleAnim()
    {
        Interrupt();
        CrossFadeAnimation(m_stumbleAnimName, StumbleFade);
    }

    public void StopStumbleAnim() => BackToRun();

    public void StartFallAnim()
    {
        Interrupt();
        Play(m_fallAnimName, Clip.Wrap.Loop);
    }

    public void StartGlideAnim()
    {
        Interrupt();
        CrossFadeAnimation(m_glideAnimName, GlideFade);
    }

    public void StopGlideAnim() => BackToRun();

    /// <summary>Answers how many seconds the crash takes.</summary>
    public float StartSplatAnim(SplatType splatType)
    {
        Interrupt();
        string clip = splatType switch
        {
            SplatType.Forwards => m_forwardsSplatAnim,
            SplatType.Backwards => m_backwardsSplatAnim,
            _ => m_stationarySplatAnim.Length > 0 ? m_stationarySplatAnim[Chance.Below(m_stationarySplatAnim.Length)] : "",
        };
        Play(clip, Clip.Wrap.Hold, SplatFade);
        StartRoutine(RestAfter(clip));
        OneShotParticleFX(m_splatParticles, attachToWorld: true);
        return m_animComponent[clip]?.Length ?? SplatWithoutClip;
    }

    /// <summary>He lies there until the player has decided. Each crash ends in a pose of its own, so each has a rest of its own.</summary>
    IEnumerator RestAfter(string splat)
    {
        while (IsUnderWay(splat))
            yield return null;
        Play($"{splat}rest", Clip.Wrap.Loop, SplatFade);
    }

    public void OnDashBegin()
    {
        // Nothing else would end its loop.
        if (m_ball is { } ball)
            DropBallClips(ball);
        Interrupt();
    }

    public void OnDashEnd()
    {
        if (Kestro.Tracker?.GetIsOnSetPiece() != true)
            RestartRun();
    }

    public void OnRewind() => BackToRun();

    void OnActionHop(STATE_CHARACTER stateCharacter, SideDirection sideDirection)
    {
        bool isLeft = sideDirection == SideDirection.Left;
        if (stateCharacter == STATE_CHARACTER.CAR)
            PlayInCar(isLeft ? m_characterActionTurnLeftCar : m_characterActionTurnRightCar);
        else if (!IsClimbingInOrOut)
            characterHop(isLeft ? m_hopLeftName : m_hopRightName, isLeft ? m_hopRightName : m_hopLeftName);
    }

    void characterHop(string clip, string opposite)
    {
        if (m_animComponent[clip] is not { } hop)
            return;
        bool isInJump = m_hub.IsJumping && IsPlaying(m_jumpLoopAnimName);
        if (hop.IsPlaying && (isInJump || hop.Share < HopShareAtHeight))
            return;
        if (hop.IsPlaying)
            EndHop();
        float start = IsPlaying(m_hopLeftEndAnimName) || IsPlaying(m_hopRightEndAnimName) ? HopShareOutOfCatch : 0;
        if (m_animComponent[opposite] is { IsPlaying: true } back)
            start = Math.Max(0, m_hopWalkNormalizedPoint - back.Share);
        hop.Speed = hop.Length / (Kestro.Handling.StrafeDuration * hopLengthScale);
        if (isInJump)
        {
            m_animComponent.Blend(m_jumpLoopAnimName, 1 - HopShareInJump, m_derationBlendHopWhenJump);
            m_animComponent.Blend(clip, HopShareInJump, m_derationBlendHopWhenJump);
        }
        else
        {
            CrossFadeAnimation(clip, m_hopCrossfadeDuration);
        }
        hop.Share = start;
    }
}
