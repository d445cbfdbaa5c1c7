namespace Farlane.Game;

// Stands in: every report is taken and dropped, since there are no handles to send records to yet.
public sealed partial class GameAnalytics
{
    public void eventnewRingsBenefitGranted(int qty) { }
    public void eventnewVornBenefitGranted(int qty, RingsRecievedReason reason) { }
    public void CharacterUpgraded(string upgrade, string character, string level, string xpAwarded) { }
    public void GetWumCoin(string inSource, string inAmout) { }
    public void SpentWumCoin(string inItemName, string inAmout) { }
    public void GetWumCash(string inSource, string inAmout) { }
    public void SpentWumCash(string inItemName, string inAmout) { }
}
