namespace Farlane.Game;

/// <summary>The Wockles' own pick-up: it fills the dash meter.</summary>
public sealed class Zestule : Pickup
{
    [Authored] AudioClip? m_audio;

    protected override void OnCollected()
    {
        Audio.PlayClip(m_audio, loop: false);
        EventDispatch.GenerateEvent("OnZestuleCollected");
    }
}
