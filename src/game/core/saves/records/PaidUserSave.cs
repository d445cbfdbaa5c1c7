/*
 * Plain data of two flags that start false and an unsigned number that starts at 0.
 */
namespace Farlane.Game;

public sealed class PaidUserSave
{
    public bool paidUser;
    public bool removedAds;
    public uint crcString;
}
