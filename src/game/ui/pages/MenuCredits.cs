namespace Farlane.Game;

/// <summary>Who made the game. A market may add a block of its own.</summary>
public sealed class MenuCredits : MenuRoot
{
    const string MarketBlock = "MarketConfig/Credit";
    const int PlaceOfMarketBlock = 5;

    [Authored] public RectTransform scrollContent = null!;
    [Authored] public RectTransform contentCreditParent = null!;

    SceneObject? m_marketCreadit;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        scrollContent.AnchoredPosition = Vector2.Zero;
        if (m_marketCreadit is not null)
            return;
        m_marketCreadit = Assets.Find<SceneObject>(MarketBlock)?.Copy(contentCreditParent.Object);
        m_marketCreadit?.Place = PlaceOfMarketBlock;
    }

    protected override void Step()
    {
        if (IsShowing)
            scrollContent.SizeDelta = scrollContent.SizeDelta with { Y = contentCreditParent.Area.Height };
    }
}
