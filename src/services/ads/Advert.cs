namespace Farlane.Services;

/// <summary>A line of "server/ads/adverts.json": the names of a sprite and a text, and the colour behind them.</summary>
sealed record Advert(string Poster, string Slogan, string Ground)
{
    public Sprite LoadPoster() => Assets.Load<Sprite>(Poster);

    /// <summary>Fills the parts called Poster, Slogan and Ground, as far as there are any.</summary>
    public void ShowOn(SceneObject root)
    {
        foreach (Graphic part in root.GetAll<Graphic>(Reach.AllChildren))
        {
            if (part is Image { Object.Name: nameof(Poster) } poster)
                poster.Sprite = LoadPoster();
            else if (part is Text { Object.Name: nameof(Slogan) } slogan)
                slogan.Id = Slogan;
            else if (part.Object.Name == nameof(Ground))
                part.Colour = Colour.Parse(Ground);
        }
    }
}
