namespace Farlane.Playtest;

/// <summary>Takes single pictures, and sheets on which many small ones lie side by side.</summary>
sealed class Photographer(Session session)
{
    const int SheetWidth = 2160, Gap = 4;

    readonly List<Texture> m_frames = [];
    string m_sheet = "sheet";

    public void Shoot(string name)
    {
        if (Capture() is { } picture)
            Save(name, picture);
    }

    /// <summary>With a frame round each of these places.</summary>
    public void Mark(string name, Area[] places)
    {
        if (Capture() is not { } picture)
            return;
        foreach (Area place in places)
            Frame(picture, place);
        Save(name, picture);
    }

    /// <summary>A picture that the game holds, with what is clear in it.</summary>
    public void Develop(string name, Texture? picture)
    {
        if (session.HasPictures)
            Save(name, picture ?? throw new ScriptFailure("that is no picture"));
    }

    public void Strip(string name, int count, double interval)
    {
        BeginSheet(name);
        for (int i = 0; i < count; i++)
        {
            session.Pass(i == 0 ? 0 : interval);
            AddToSheet();
        }
        FinishSheet();
    }

    public void BeginSheet(string name)
    {
        FinishSheet();
        m_sheet = name;
    }

    public void AddToSheet()
    {
        if (Capture() is { } picture)
            m_frames.Add(Halved(picture));
    }

    public void FinishSheet()
    {
        if (m_frames.Count == 0)
            return;
        int width = m_frames.Max(frame => frame.Width) + Gap, height = m_frames.Max(frame => frame.Height) + Gap;
        int columns = Math.Clamp((SheetWidth + width / 2) / width, 1, m_frames.Count), rows = (m_frames.Count + columns - 1) / columns;
        var sheet = new Texture(columns * width, rows * height);
        sheet.Pixels.Fill(0xFF000000);
        foreach ((int index, Texture frame) in m_frames.Index())
        {
            int corner = (rows - 1 - index / columns) * height * sheet.Width + index % columns * width;
            for (int y = 0; y < frame.Height; y++)
                frame.Pixels.Slice(y * frame.Width, frame.Width).CopyTo(sheet.Pixels[(corner + y * sheet.Width)..]);
        }
        m_frames.Clear();
        Save(m_sheet, sheet);
    }

    Texture? Capture()
    {
        if (!session.HasPictures)
            return null;
        Texture picture = Screen.Capture();
        foreach (ref uint pixel in picture.Pixels)
            pixel |= 0xFF000000;
        return picture;
    }

    void Save(string name, Texture picture)
    {
        string file = Path.Combine(session.Options.Shots, $"{name}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, picture.EncodePng());
        session.Report.Value("shot", file);
    }

    static void Frame(Texture picture, Area place)
    {
        const int Width = 3;
        const uint Red = 0xFF0000FF;
        (int left, int bottom) = ((int)Math.Max(place.X, 0), (int)Math.Max(place.Y, 0));
        (int right, int top) = ((int)Math.Min(place.High.X, picture.Width), (int)Math.Min(place.High.Y, picture.Height));
        for (int y = bottom; y < top; y++)
            for (int x = left; x < right; x++)
                if (Math.Min(Math.Min(x - left, right - 1 - x), Math.Min(y - bottom, top - 1 - y)) < Width)
                    picture.Pixels[y * picture.Width + x] = Red;
    }

    static Texture Halved(Texture whole)
    {
        var half = new Texture(whole.Width / 2, whole.Height / 2);
        Span<uint> from = whole.Pixels, to = half.Pixels;
        for (int y = 0; y < half.Height; y++)
            for (int x = 0; x < half.Width; x++)
            {
                int at = 2 * (y * whole.Width + x), above = at + whole.Width;
                to[y * half.Width + x] = Mean(Mean(from[at], from[at + 1]), Mean(from[above], from[above + 1]));
            }
        return half;
    }

    /// <summary>Of all four channels at once.</summary>
    static uint Mean(uint a, uint b) => (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1);
}
