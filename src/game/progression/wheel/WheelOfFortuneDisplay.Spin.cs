namespace Farlane.Game;

// A spin: the wheel turns and slows down, the prize is shown, and a won jackpot is replaced before the player's eyes.
public sealed partial class WheelOfFortuneDisplay
{
    const float AnglePerSegment = 360f / WheelOfFortuneRewards.Segments;
    const float SecondsBeforePrize = 1.6f;

    /// <summary>The jackpot first, the others against the clock.</summary>
    [Authored] WheelSegment[] m_segments = [];
    [Authored] Transform m_spinRectransform = null!;

    /// <summary>Flicked aside by every segment that passes.</summary>
    [Authored] Transform m_pointer = null!;

    // Degrees, and degrees a second.
    [Authored] float m_spinSpeed = 600;
    [Authored] float m_slowDownAngle = 900;
    [Authored] float m_angleTolerance = 5;
    [Authored] float m_numberOfSpins = 5;

    [Authored] int m_numberOfJackpotPrizeCycles = 32;
    [Authored] int m_numberOfSlowJackpotPrizeCycles = 8;
    [Authored] int m_jackpotCyclesLeftAfterTap = 2;
    [Authored] float m_jackpotPrizeCycleTimeMin = .1f;
    [Authored] float m_jackpotPrizeCycleTimeMax = .8f;

    [Authored] AudioClip? m_spinSound;
    [Authored] AudioClip? m_normalPreRewardSound;
    [Authored] AudioClip? m_jackpotPreRewardSound;
    [Authored] AudioClip? m_cycleJackpotSound;
    [Authored] AudioClip? m_replaceJackpotSound;
    [Authored] AudioClip? m_forceStopPressSound;
    [Authored] ParticleSystem spinParticle = null!;
    [Authored] ParticleSystem winNormalParticle = null!;
    [Authored] ParticleSystem winJackpotParticle = null!;

    // Read by bindings.
    public bool m_cyclingJackpot;

    float m_currentAngle;
    bool m_forceStopJackpotCycle;

    public WheelSegment SegmentUnderPointer => m_segments[AngleToPrize(m_currentAngle)];

    public static int AngleToPrize(float angle) => (int)(Maths.Turn(angle + AnglePerSegment / 2) / AnglePerSegment) % WheelOfFortuneRewards.Segments;

    public void Trigger_StopJackpot()
    {
        if (!m_cyclingJackpot || m_forceStopJackpotCycle)
            return;
        m_forceStopJackpotCycle = true;
        Audio.PlayClip(m_forceStopPressSound, false);
    }

    protected override void LateStep()
    {
        const float ReturnRate = 14;

        float share = Math.Min(1, IndependantTimeDelta.Delta * ReturnRate);
        m_pointer.LocalRotation = Quaternion.Slerp(m_pointer.LocalRotation, Quaternion.Identity, share);
    }

    /// <summary>Degrees off the middle of the segment. Mostly few, and never enough to leave it.</summary>
    static float LandingJitter()
    {
        float calm = Chance.Share;
        float reach = (1 - calm * calm) * MathF.Floor(AnglePerSegment / 2);
        return Chance.Between(-reach, reach);
    }

    void SpinTheWheel(string source)
    {
        int winner = Rewards.PickWinningPrize();
        bool isJackpot = winner == WheelOfFortuneRewards.JackpotSegment;
        WheelofFortuneAnalytics.PrizeType type = isJackpot ? WheelOfFortuneRewards.GetJackpotType() : WheelofFortuneAnalytics.PrizeType.Normal;
        WheelWinnings.Owe(m_segments[winner].Prize, type, source);
        m_haveToRefreshWheel = true;
        m_spin = StartRoutine(Spin(winner, isJackpot));
    }

    IEnumerator Spin(int winner, bool isJackpot)
    {
        SetTopBarEnabled(false);
        spinParticle.Play();
        yield return TurnUntil(m_numberOfSpins * 360 + AnglePerSegment * winner + LandingJitter());
        spinParticle.Stop();
        yield return EndSpin(m_segments[winner], isJackpot);
        if (isJackpot)
            yield return PickJackpotPrize();
        else
            m_segments[winner].Replace(Rewards.RegulatedPrizeSelector(m_segments.Skip(1).Select(segment => segment.Prize)));
        SetTopBarEnabled(true);
    }

    IEnumerator TurnUntil(float restAngle)
    {
        const float PointerFlick = 22;

        // It slows down towards a point a little further on, since it would take for ever to reach that point itself.
        float aim = restAngle + m_angleTolerance;
        m_currentAngle %= 360;
        while (m_currentAngle < restAngle)
        {
            float speed = m_spinSpeed * Math.Min(1, (aim - m_currentAngle) / m_slowDownAngle);
            WheelSegment before = SegmentUnderPointer;
            TurnTo(Math.Min(restAngle, m_currentAngle + speed * IndependantTimeDelta.Delta));
            if (SegmentUnderPointer != before)
            {
                Audio.PlayClip(m_spinSound, false);
                m_pointer.LocalRotation = Turning.OnScreen(PointerFlick);
            }
            yield return null;
        }
    }

    void TurnTo(float angle)
    {
        m_currentAngle = angle;
        m_spinRectransform.LocalRotation = Turning.OnScreen(-angle);
        for (int i = 0; i < m_segments.Length; i++)
            m_segments[i].Place(AnglePerSegment * i - angle, m_segments[i] == SegmentUnderPointer);
    }

    IEnumerator EndSpin(WheelSegment won, bool isJackpot)
    {
        ParticleSystem burst = isJackpot ? winJackpotParticle : winNormalParticle;
        burst.Transform.Position = won.Position;
        burst.Play();
        Audio.PlayClip(isJackpot ? m_jackpotPreRewardSound : m_normalPreRewardSound, false);
        yield return Wait.RealSeconds(SecondsBeforePrize);
        WheelWinnings.Pay();
        while (DialogStack.IsDialogShown)
            yield return null;
    }

    IEnumerator PickJackpotPrize()
    {
        WheelSegment segment = m_segments[WheelOfFortuneRewards.JackpotSegment];
        Prize[] choices = Rewards.GetAllOtherJackpotPrizes();
        Prize next = Rewards.ReplaceJackpot();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        m_cyclingJackpot = true;
        m_forceStopJackpotCycle = false;
        for (int step = 0; step < m_numberOfJackpotPrizeCycles && choices.Length > 1; step++)
        {
            if (m_forceStopJackpotCycle)
                step = Math.Max(step, m_numberOfJackpotPrizeCycles - m_jackpotCyclesLeftAfterTap);
            segment.Fill(choices[step % choices.Length]);
            Audio.PlayClip(m_cycleJackpotSound, false);
            yield return Wait.RealSeconds(SecondsOfCycle(step));
        }
        segment.Fill(next);
        Audio.PlayClip(m_replaceJackpotSound, false);
        m_cyclingJackpot = false;
    }

    float SecondsOfCycle(int step)
    {
        int slowSteps = Math.Max(0, step + m_numberOfSlowJackpotPrizeCycles - m_numberOfJackpotPrizeCycles);
        return float.Lerp(m_jackpotPrizeCycleTimeMin, m_jackpotPrizeCycleTimeMax, (float)slowSteps / m_numberOfSlowJackpotPrizeCycles);
    }
}
