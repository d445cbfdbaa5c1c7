/*
 * Keeps one view for each place, made from its template on first need and afterwards only hidden
 * and shown again. Show fills a hidden view with the next advert before it appears; showing a
 * visible one changes nothing. Top and Bottom give the heights in pixels, 0 while the strip is
 * hidden.
 */
namespace Farlane.Services;

/// <summary>The banners that are on the screen, at most one in each place.</summary>
sealed class Banners(AdMarket market) : IBannerStrips
{
    /// <summary>In density-independent units.</summary>
    public const int RectangleWidth = 300;

    readonly Dictionary<BannerPlace, SceneObject> m_views = [];
    int m_shown;

    public float Top => HeightOf(BannerPlace.TopStrip);
    public float Bottom => HeightOf(BannerPlace.BottomStrip);

    public void Show(BannerPlace place)
    {
        SceneObject view = ViewAt(place);
        if (view.Active)
            return;
        // Counts before use, so the first banner takes entry 1 of the list, where AdMarket.Play
        // begins with entry 0.
        market.AdvertOfTurn(++m_shown).ShowOn(view);
        view.Active = true;
    }

    public void Hide(BannerPlace place) => m_views.GetValueOrDefault(place)?.Active = false;

    public Vector2 PixelsOf(BannerPlace place) => FaceAt(place).SizeDelta * ViewAt(place).Need<CanvasScaler>().Scale;

    /// <param name="corner">Its upper left one, in density-independent units from that of the screen.</param>
    public void MoveRectangle(Vector2 corner)
    {
        RectTransform face = FaceAt(BannerPlace.MediumRectangle);
        // A face 600 wide makes two of its units from each density-independent one: corner (10,
        // 20) becomes (20, -40), as y points up here.
        face.AnchoredPosition = new Vector2(corner.X, -corner.Y) * face.SizeDelta.X / RectangleWidth;
    }

    static string TemplateOf(BannerPlace place) => place switch
    {
        BannerPlace.TopStrip => "platform/banners/top",
        BannerPlace.BottomStrip => "platform/banners/bottom",
        _ => "platform/banners/rectangle",
    };

    /// <summary>
    /// Looks in m_views first, so that asking for a height creates no view.
    /// </summary>
    float HeightOf(BannerPlace place) => m_views.GetValueOrDefault(place) is { Active: true } ? PixelsOf(place).Y : 0;

    RectTransform FaceAt(BannerPlace place) => (RectTransform)ViewAt(place).Children[0].Transform;

    SceneObject ViewAt(BannerPlace place)
    {
        if (m_views.TryGetValue(place, out SceneObject? view))
            return view;
        // The template must be inactive, or the first Show would return before filling it.
        view = m_views[place] = Assets.Load<SceneObject>(TemplateOf(place)).Copy();
        view.OutliveScenes();
        return view;
    }
}
