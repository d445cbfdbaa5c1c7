namespace Farlane.Services;

/// <summary>Plays the network of the native adverts. The game's layout names the areas that the parts of a template go to.</summary>
sealed class NativeAds(AdMarket market, LocalServices services) : INativeAds
{
    const string Network = AdMarket.Mopub;

    readonly HashSet<string> m_ready = [];
    readonly Dictionary<string, SceneObject> m_views = [];
    readonly Dictionary<string, Advert> m_adverts = [];
    int m_shown;

    public Action<string>? Displayed { get; set; }
    public Action<string>? Closed { get; set; }

    public bool IsReady(string kind) => m_ready.Contains(kind) && market.HasFill(Network);

    public void Load(string kind, bool childDirected)
    {
        market.Note($"{Network}.load", ("unit", kind), ("child", childDirected));
        market.Bridge.After(market.LoadSeconds, () =>
        {
            if (market.HasFill(Network))
                m_ready.Add(kind);
        });
    }

    public void Show(string kind, string layout)
    {
        if (!IsReady(kind))
        {
            Tell(Closed, kind);
            return;
        }
        m_ready.Remove(kind);
        Dictionary<string, float> fields = layout.Split('|').Select(field => field.Split('=')).ToDictionary(pair => pair[0], pair => float.Parse(pair[1]));
        SceneObject view = ViewOf(kind);
        SceneObject advert = view.Find("advert")!;
        Place(advert, fields);
        foreach (SceneObject part in advert.Children)
            Place(part, fields);
        view.Active = true;
        Refresh(kind);
    }

    public void Close(string kind)
    {
        if (!m_views.Remove(kind, out SceneObject? view))
            return;
        view.Destroy();
        Tell(Closed, kind);
    }

    public void Hide(string kind) => ViewOf(kind).Active = false;

    public void Unhide(string kind) => ViewOf(kind).Active = true;

    public void Refresh(string kind)
    {
        m_adverts[kind] = market.AdvertOfTurn(m_shown++);
        m_adverts[kind].ShowOn(ViewOf(kind));
        market.Note($"{Network}.show", ("kind", kind));
        Tell(Displayed, kind);
    }

    /// <summary>A part that the layout does not name is left out.</summary>
    static void Place(SceneObject part, Dictionary<string, float> fields)
    {
        part.Active = fields.ContainsKey($"{part.Name}X");
        if (!part.Active)
            return;
        float left = fields[$"{part.Name}X"], top = 1 - fields[$"{part.Name}Y"];
        ((RectTransform)part.Transform).Anchors = new Vector4(left, top - fields[$"{part.Name}Height"], left + fields[$"{part.Name}Width"], top);
    }

    void Tell(Action<string>? listener, string kind) => market.Bridge.After(0, () => listener?.Invoke(kind));

    SceneObject ViewOf(string kind)
    {
        if (m_views.TryGetValue(kind, out SceneObject? view))
            return view;
        view = m_views[kind] = Assets.Load<SceneObject>("platform/banners/native").Copy();
        view.OutliveScenes();
        view.Need<Button>(Reach.AllChildren).OnPress.Add(() => OpenPageOf(m_adverts[kind]));
        return view;
    }

    void OpenPageOf(Advert advert) => services.Get<WebPages>().Show(services.Files.FindText($"pages/{advert.Poster}.txt")!, advert.Brand);
}
