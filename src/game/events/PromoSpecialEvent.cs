namespace Farlane.Game;

/// <summary>Stands in: the promotion that the server's flags describe. Nobody reads them yet.</summary>
public static class PromoSpecialEvent
{
    public sealed class PromoEvent
    {
        public string? itemId;

        /// <summary>Each item is a language, "=" and a text.</summary>
        public string[] titles = [];
        public string[] bodies = [];
        public string[]? acceptButtonText;
        public bool storeLink;
        public Mesh? mesh;
        public string? page;
        public int freeGoldRings;
        public int freeStarRings;
    }
}
