namespace Farlane.Tests;

/// <summary>The offer wall and the native adverts, for the day on which a network has any.</summary>
public class OfferWallAndNativeAdsTest
{
    readonly BootedGame m_game = Viewer.Begin();
    readonly Network m_network;

    public OfferWallAndNativeAdsTest()
    {
        m_game.LoadScene("""<object><JXAdsSettings offerwallNetwork="Tapjoy" nativeAdsNetwork="Tapjoy"/></object>""");
        SceneObject adverts = Scenes.FindAll<JXAdsSettings>().Last().Object;
        m_network = adverts.Add<Network>();
        adverts.Add<JXAds>();
        AdvertStates.InitialiseAdvertising();
    }

    [Fact]
    public void The_wall_pays_rings_and_is_not_there_for_children()
    {
        ZVAds.ShowGameOffers();
        Assert.Equal((300, false), (RingStorage.TotalBankedRings, JXAds.IsShowingAdvert()));

        AgeGateController.Instance.PlayerConfirm_Age(9, "None");
        AdvertStates.InitialiseAdvertising();
        Assert.False(ZVAds.IsGameOffersAvailable());
    }

    [Fact]
    public void A_native_advert_waits_behind_a_dialog_and_ends_with_a_purchase()
    {
        DialogStack.ShowDialog("General Info Dialog");
        ZVAds.ShowNativeAdWith4Assets("layout");
        Assert.Null(m_network.Layout);
        DialogStack.HideDialog();
        ZVAds.UnhideNativeAd();
        Assert.Equal("layout", m_network.Layout);

        PaidUser.RemoveAds();
        Assert.Null(m_network.Layout);
        Assert.False(ZVAds.IsNativeAdWith4AssetsAvailable());
    }

    [Fact]
    public void A_layout_tells_where_the_parts_of_a_native_advert_go()
    {
        m_game.LoadScene("""
            <object prefab="widgets/page">
              <object name="Advert">
                <RectTransform anchor="0 0 0.5 0.25" size="0 0"/>
                <JXNativeAdMetaData advertRect="." iconRect="Icon" titleRect="." textRect="." callToActionRect="." privacyRect="."/>
                <object name="Icon">
                  <RectTransform anchor="0.5 0.75 1 1" size="0 0"/>
                </object>
              </object>
            </object>
            """);
        m_game.Step();
        string layout = Scenes.Find<JXNativeAdMetaData>()!.CreateMetaData(isFiveAssetsAd: false);
        Assert.StartsWith("advertX=0|advertY=0.75|advertWidth=0.5|advertHeight=0.25|iconX=0.5|iconY=0|iconWidth=0.5|iconHeight=0.25|", layout);
        Assert.Equal(26, layout.Split('|').Length);
    }

    sealed class Network : JXAdProvider
    {
        public Network() => m_networkSDK = JXAds.SDKNetwork.Tapjoy;

        /// <summary>Of the native advert that is on the screen.</summary>
        public string? Layout { get; private set; }

        public override bool IsInitialised() => true;

        public override bool IsOfferwallAvailable() => true;

        public override void ShowOfferwall()
        {
            OnOfferwallDisplayed();
            OnOfferwallReceivedReward(300);
            OnOfferwallClosed();
        }

        public override bool IsNativeAdWith4AssetsAvailable() => true;

        public override void ShowNativeAdWith4Assets(string nativeAdMetaData) => Layout = nativeAdMetaData;

        public override void CloseNativeAdWith4Assets() => Layout = null;
    }
}
