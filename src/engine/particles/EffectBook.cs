/*
 * Loads every effect while it is constructed; afterwards Find and All only look things up. The
 * palette is read first, because recipe lines look up their colours in it as they are read. Then
 * each recipe file goes line by line through ReadHead, which begins an effect, or ReadLayer, which
 * adds to the latest one. Settle comes last, since an effect's length depends on all its layers.
 */
namespace Farlane.Engine;

/// <summary>Reads all recipes of the folder "effects". A mistake stops here, with its file and line.</summary>
sealed class EffectBook
{
    const string Folder = "effects";
    const string PaletteFile = Folder + "/colours.txt";

    readonly Dictionary<string, Vector3> m_palette = [];
    readonly Dictionary<string, Effect> m_effects = [];
    /// <summary>
    /// Keeps the order of reading, and the head line of each effect, so that Settle can still name
    /// file and line.
    /// </summary>
    readonly List<(Effect Effect, EffectWords Head)> m_read = [];

    public EffectBook(IFiles files)
    {
        if (files.Exists(PaletteFile))
            ReadPalette(files);
        foreach (string file in files.List(Folder))
            if (file != PaletteFile)
                ReadRecipes(files, file);
        foreach ((Effect effect, EffectWords head) in m_read)
            Settle(effect, head);
    }

    /// <summary>As they stand in the files.</summary>
    public IEnumerable<Effect> All => m_read.Select(entry => entry.Effect);

    public Effect? Find(string name) => m_effects.GetValueOrDefault(name);

    IEnumerable<EffectWords> Lines(IFiles files, string file)
    {
        int number = 0;
        foreach (string line in files.ReadText(file).Split('\n'))
        {
            number++;
            // Commas count as spaces. Empty entries are dropped, so words[0][0] exists once there
            // is a word; skipped lines still count in number.
            string[] words = line.Split([' ', ',', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0][0] != '#')
                yield return new EffectWords(words, file, number, m_palette);
        }
    }

    void ReadPalette(IFiles files)
    {
        foreach (EffectWords words in Lines(files, PaletteFile))
            try
            {
                // The index is evaluated before the right side, so the name is taken first and the
                // colour second. A repeated name keeps its last colour.
                m_palette[words.Next()] = ((Vector4)Colour.Parse(words.Next())).AsVector3();
            }
            catch (FormatException wrong)
            {
                throw words.Wrong(wrong.Message);
            }
    }

    void ReadRecipes(IFiles files, string file)
    {
        Effect? effect = null;
        // The effect starts as null for each file, so a file cannot go on with the last effect of
        // the file before.
        foreach (EffectWords words in Lines(files, file))
            if (words.Takes("effect"))
                effect = ReadHead(words);
            else
                ReadLayer(effect ?? throw words.Wrong("an effect has to begin first"), words);
    }

    Effect ReadHead(EffectWords words)
    {
        var effect = new Effect { Name = words.Next() };
        Effect? model = null;
        float more = 1, larger = 1;
        Dictionary<Vector3, Vector3> swaps = [];
        while (!words.IsAtEnd)
            switch (words.Next())
            {
                case "loops": (effect.Loops, effect.Duration) = (true, words.Number(1)); break;
                case "forward": effect.RisesForward = true; break;
                case "warm": effect.Warm = words.Number(); break;
                // Find knows only effects whose head was already read, in this file or in one
                // listed earlier.
                case "like": model = Find(words.Next()) ?? throw words.Wrong("its model has to stand above it"); break;
                case "more": more = words.Number(); break;
                case "larger": larger = words.Number(); break;
                // The colour to replace is read first, its replacement second. Keys are values,
                // not names: two palette names of equal colour are swapped together.
                case "swap": swaps[words.Colour()] = words.Colour(); break;
                case var word: throw words.Wrong($"'{word}' is not a word of effects");
            }
        // The model's layers are complete here, as a new head ends the effect above it. Its length
        // is not yet worked out unless it loops; Settle finds the variant's own length from the
        // changed layers.
        if (model is not null)
        {
            (effect.Loops, effect.Warm, effect.Duration) = (model.Loops, model.Warm, model.Duration);
            effect.Layers.AddRange(model.Layers.Select(layer => layer.Changed(more, larger, swaps)));
        }
        // One dictionary serves all files, so a name may not come twice in the whole folder.
        if (!m_effects.TryAdd(effect.Name, effect))
            throw words.Wrong($"there is another '{effect.Name}'");
        m_read.Add((effect, words));
        return effect;
    }

    /// <summary>A line that does not name a new particle goes on with the last one.</summary>
    static void ReadLayer(Effect effect, EffectWords words)
    {
        // Peek leaves the word in place when it is no kind, so that the last layer reads it as its
        // own. After "like" that is a copied layer, and the model stays as it was.
        if (EffectLayer.IsKind(words.Peek))
            effect.Layers.Add(new EffectLayer(words.Next()));
        if (effect.Layers.Count == 0)
            throw words.Wrong($"'{words.Peek}' is neither a picture nor a solid");
        effect.Layers[^1].Read(words);
    }

    /// <summary>Only loops are told a length. Others last until their last particle is gone, as players switch them off then.</summary>
    static void Settle(Effect effect, EffectWords head)
    {
        float end = 0;
        foreach (EffectLayer layer in effect.Layers)
        {
            // A particle born at the last moment lives its longest, and what it sheds or leaves at
            // its end may live on after it.
            float life = layer.Life.High + MathF.Max(LifeOf(layer.Sheds), LifeOf(layer.Ends));
            // "during 0 2" with a life of .5 ends at 2.5. Without "during" the end is
            // float.MaxValue, which the check below rejects unless the effect loops.
            if (layer.Rate + layer.PerUnit > 0)
                end = MathF.Max(end, layer.During.High + life);
            foreach ((float at, _) in layer.Bursts)
                end = MathF.Max(end, at + life);
        }
        if (!effect.Loops)
            effect.Duration = end;
        if (effect.Layers.Count == 0 || effect.Duration is <= 0 or > 60)
            throw head.Wrong($"{effect.Name} never begins or never ends: give it a burst, say 'loops', or 'during' for its rates");

        // Looks only among the layers of this effect, and an unknown name throws even for loops.
        float LifeOf(string? child) => child is null
            ? 0
            : (effect.Layers.Find(layer => layer.Name == child) ?? throw head.Wrong($"no layer is called '{child}'")).Life.High;
    }
}
