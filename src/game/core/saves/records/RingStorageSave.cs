namespace Farlane.Game;

public sealed class RingStorageSave
{
    public int totalBankedRings;
    public int totalStarRings;
    public uint crcString;
}
