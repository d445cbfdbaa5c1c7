namespace Farlane.Services;

/// <summary>What the games service shows of achievements: the list, and a toast for a new one.</summary>
sealed class AchievementWindows(LocalServices services)
{
    const string NoId = "-";

    /// <summary>The game's own table, as its maker would have handed it to the service.</summary>
    readonly Lazy<Definition[]> m_definitions = new(() =>
    [
        .. services.Options.Content.ReadText("tables/achievements.txt").Split('\n').Select(Read).OfType<Definition>(),
    ]);

    public void Announce(string id)
    {
        if (Array.Find(m_definitions.Value, definition => definition.Id == id) is { } unlocked)
            services.Windows.Toast(PlatformWindow.Translate("PLATFORM_ACHIEVEMENT_UNLOCKED", unlocked.Title), Assets.Load<Sprite>(unlocked.Picture));
    }

    /// <summary>What is missing, the nearest first; then the unlocked ones.</summary>
    public void ShowList(GamesAchievement[] progress)
    {
        Definition[] all = m_definitions.Value;
        PlatformWindow window = services.Windows.Open("achievements", leavingButton: "Leave")
            .Write("Text", PlatformWindow.Translate("MENU_PROGRESS_COUNT", all.Count(one => ShareOf(one) >= 1), all.Length))
            .On("Leave");
        SceneObject list = window.Part<Layout>("Content").Object;
        foreach (Definition definition in all.OrderBy(one => ShareOf(one) >= 1).ThenByDescending(ShareOf))
            Fill(Assets.Load<SceneObject>("platform/windows/achievement_row").Copy(list), definition, ShareOf(definition));

        float ShareOf(Definition definition) => (float)(Array.Find(progress, one => one.Id == definition.Id)?.PercentCompleted ?? 0) / 100;
    }

    static Definition? Read(string line)
    {
        string[] cells = line.Trim().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return cells is [var type, var needed, var id and not NoId, var picture, var mark] && int.TryParse(needed, out int amount)
            ? new Definition(type.ToUpperInvariant(), amount, id, picture, mark)
            : null;
    }

    static void Fill(SceneObject row, Definition definition, float share)
    {
        row.Find("Name")!.Need<Text>().Content = definition.Title;
        row.Find("Task")!.Need<Text>().Content = definition.Task;
        row.Find("Medal/Picture")!.Need<Image>().Sprite = Assets.Load<Sprite>(definition.Picture);
        row.Find("Medal/Mark")!.Need<Image>().Sprite = Assets.Load<Sprite>(definition.Mark);
        row.Find("Medal/Gold")!.Active = share >= 1;
        row.Find("Done")!.Active = share >= 1;
        row.Find("Bar/Fill")!.Need<Image>().Fill = share;
    }

    sealed record Definition(string Name, int Needed, string Id, string Picture, string Mark)
    {
        public string Title => PlatformWindow.Translate($"ACHIEVEMENT_{Name}_TITLE");

        public string Task => PlatformWindow.Translate($"ACHIEVEMENT_{Name}_DESC", PlatformWindow.FormatNumber(Needed));
    }
}
