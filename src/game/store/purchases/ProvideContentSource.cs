namespace Farlane.Game;

/// <summary>Why "ProvideContent" is raised.</summary>
public enum ProvideContentSource
{
    ContentPurchase,
    ContentRestoredPurchase,
    ContentReward,
}
