namespace Farlane.Game;

// Below the melody of the rings a soft tick climbs while the dash meter fills.
public sealed partial class RingRender
{
    const float TickVolume = .4f;

    [Authored] AudioClip? m_pickUpAudioClipAlt;
    [Authored] float m_pickupSfxPitchMin = 1;
    [Authored] float m_pickupSfxPitchMax = 1.25f;

    /// <summary>Seconds of collecting that take it from the lowest pitch to the highest.</summary>
    [Authored] float m_pickupSfxPitchChangeDuration = 10;

    /// <summary>After a longer pause it begins at the bottom again.</summary>
    [Authored] float m_pickupSfxPitchChangeGapSeconds = .5f;

    bool m_playAltAudioclip = true;
    double m_lastPickupTime = double.NegativeInfinity;
    float m_pickupSfxPitch = 1;

    void PlayPickUpAudio()
    {
        float gap = (float)(Time.Now - m_lastPickupTime);
        m_lastPickupTime = Time.Now;
        m_pickupSfxPitch += gap * (m_pickupSfxPitchMax - m_pickupSfxPitchMin) / m_pickupSfxPitchChangeDuration;
        if (gap > m_pickupSfxPitchChangeGapSeconds || m_pickupSfxPitch >= m_pickupSfxPitchMax)
            m_pickupSfxPitch = m_pickupSfxPitchMin;
        if (m_playAltAudioclip)
            Audio.PlayClip(m_pickUpAudioClipAlt, false, m_pickupSfxPitch, TickVolume);
        Audio.PlayClip(AudioContentManager.Instance.GetAudioClip(AudioContentManager.OverridableClips.game_gold_ring_collect), false);
    }

    void Event_OnDashMeterFilled() => m_playAltAudioclip = false;

    void Event_OnDashMeterEmpty() => m_playAltAudioclip = true;
}
