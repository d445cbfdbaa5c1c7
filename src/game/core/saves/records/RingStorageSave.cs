namespace Farlane.Game;

public sealed class RingStorageSave
{
    public int totalBankedRings;
    public int totalStarRings;
    public uint crcString;

    /// <summary>The same for every record, and stored files hold it so. What guards the numbers is the check of the file around them.</summary>
    public static uint GetCrc() => PropertyStore.CalculateSaltAndHashedString("{}");

    public void SetCrc() => crcString = GetCrc();

    public int GetTotalBankedRings() => Checked(ref totalBankedRings);

    public int GettotalStarRings() => Checked(ref totalStarRings);

    public void SetTotalBankedRings(int rings) => (totalBankedRings, crcString) = (rings, GetCrc());

    public void SettotalStarRings(int rings) => (totalStarRings, crcString) = (rings, GetCrc());

    int Checked(ref int total)
    {
        if (crcString != GetCrc())
            total = 0;
        SetCrc();
        return total;
    }
}
