namespace Farlane.Services;

/// <summary>Plays the network of the native adverts. The game's layout names the areas that the parts of a template go to.</summary>
sealed class NativeAds(AdMarket market, LocalServices services) : INativeAds
{
    const string Network = AdMarket.Mopub;

    readonly Dictionary<string, View> m_views = [];
    int m_shown;

    public Action<string>? Displayed { get; set; }
    public Action<string>? Closed { get; set; }

    public bool IsReady(string kind) => m_views.GetValueOrDefault(kind) is { IsReady: true } && market.HasFill(Network);

    /// <summary>The advert is put together now, so that the page which shows it need not wait for that.</summary>
    public void Load(string kind, bool childDirected)
    {
        market.Note($"{Network}.load", ("unit", kind), ("child", childDirected));
        m_views.TryAdd(kind, new View(OpenPageOf));
        View view = m_views[kind];
        market.Bridge.After(market.LoadSeconds, () =>
        {
            if (view.IsReady || view.IsOpen || !market.HasFill(Network))
                return;
            view.IsReady = true;
            view.Take(market.AdvertOfTurn(m_shown++));
        });
    }

    public void Show(string kind, string layout)
    {
        if (IsReady(kind))
        {
            m_views[kind].Open(layout);
            TellDisplayed(kind);
        }
        else
            Tell(Closed, kind);
    }

    public void Close(string kind)
    {
        if (m_views.GetValueOrDefault(kind) is not { IsOpen: true } view)
            return;
        view.IsOpen = view.Root.Active = false;
        Tell(Closed, kind);
    }

    public void Hide(string kind) => m_views[kind].Root.Active = false;

    public void Unhide(string kind) => m_views[kind].Root.Active = true;

    public void Refresh(string kind)
    {
        m_views[kind].Take(market.AdvertOfTurn(m_shown++));
        TellDisplayed(kind);
    }

    void TellDisplayed(string kind)
    {
        market.Note($"{Network}.show", ("kind", kind));
        Tell(Displayed, kind);
    }

    void Tell(Action<string>? listener, string kind) => market.Bridge.After(0, () => listener?.Invoke(kind));

    void OpenPageOf(Advert advert) => services.Get<WebPages>().Show(services.Files.FindText($"pages/{advert.Poster}.txt")!, advert.Brand);

    /// <summary>There is one for each kind, and it serves all adverts of that kind in turn.</summary>
    sealed class View
    {
        Advert? m_advert;

        public View(Action<Advert> pressed)
        {
            Root.OutliveScenes();
            Root.Need<Button>(Reach.AllChildren).OnPress.Add(() => pressed(m_advert!));
        }

        public SceneObject Root { get; } = Assets.Load<SceneObject>("platform/banners/native").Copy();
        public bool IsReady { get; set; }

        /// <summary>It has a place on a page, also while it is hidden.</summary>
        public bool IsOpen { get; set; }

        public void Take(Advert advert)
        {
            m_advert = advert;
            advert.ShowOn(Root);
        }

        public void Open(string layout)
        {
            Dictionary<string, float> fields = layout.Split('|').Select(field => field.Split('=')).ToDictionary(pair => pair[0], pair => float.Parse(pair[1]));
            SceneObject advert = Root.Find("advert")!;
            Place(advert, fields);
            foreach (SceneObject part in advert.Children)
                Place(part, fields);
            IsReady = false;
            IsOpen = Root.Active = true;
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
    }
}
