namespace Farlane.Game;

/// <summary>Names one ring: a slot of a sequence.</summary>
public readonly record struct RingID(RingSequence? Sequence, RingSequence.Ring? Ring)
{
    public static RingID Invalid => default;

    public bool IsValid => Sequence is not null && Ring is not null;
}
