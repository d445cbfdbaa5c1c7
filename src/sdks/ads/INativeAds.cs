namespace Farlane.Sdks;

/// <summary>The network that draws adverts into the game's own pages. A kind is "4assets", or "5assets" for those with a main picture.</summary>
public interface INativeAds
{
    /// <summary>Told of a kind in a later frame, also when a new advert has taken the place of the old one.</summary>
    Action<string>? Displayed { get; set; }
    Action<string>? Closed { get; set; }

    bool IsReady(string kind);

    void Load(string kind, bool childDirected);

    /// <param name="layout">"advertX=0.1|advertY=…": the advert in shares of the screen and its parts in shares of the advert, from the upper left.</param>
    void Show(string kind, string layout);

    void Close(string kind);

    void Hide(string kind);

    void Unhide(string kind);

    void Refresh(string kind);
}
