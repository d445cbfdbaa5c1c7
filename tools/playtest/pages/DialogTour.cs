namespace Farlane.Playtest;

/// <summary>Opens the dialogs of the gallery one by one, puts each on a sheet, and reports what a player would stumble over.</summary>
sealed class DialogTour(Session session, Photographer photographer)
{
    const double SecondsToSettle = .9;

    /// <summary>These have neither an X nor a way back, on purpose.</summary>
    static readonly string[] s_unclosable = ["App Force Update Dialog", "Server Kill Switch Dialog"];

    static DialogRoot? Top => Array.Find(Scenes.FindAll<DialogRoot>(), dialog => dialog.Identifier == DialogStack.ShowingDialog);

    public void Play(string sheetName, string[] only)
    {
        Proofreader.ReadAlong(session);
        int framesOnASheet = Screen.Width > Screen.Height ? 9 : 16;
        string[] identifiers = only.Length > 0 ? only : [.. DialogStack.DialogPageIDs];
        foreach ((int index, string identifier) in identifiers.Index())
        {
            if (index % framesOnASheet == 0)
                photographer.BeginSheet($"{sheetName}-{index / framesOnASheet + 1}");
            Visit(identifier);
        }
        DialogGallery.CloseAll();
        photographer.FinishSheet();
    }

    void Visit(string identifier)
    {
        if (Open(identifier) is not { } dialog)
        {
            session.Report.Error($"\"{identifier}\" does not stay open: give it values in DialogSamples");
            return;
        }
        photographer.AddToSheet();
        CheckRoom(dialog);
        if (s_unclosable.Contains(identifier))
            return;

        session.Hands.Press(Key.Escape);
        ExpectClosed(dialog, "Escape");
        Open(identifier);
        if (Buttons.WithinReach().Find(button => button.Name == "Close") is not { } cross)
            return;
        session.Hands.Tap(cross.Place);
        ExpectClosed(dialog, "its X");
    }

    DialogRoot? Open(string identifier)
    {
        DialogGallery.Show(identifier);
        session.Pass(SecondsToSettle);
        return Top;
    }

    void CheckRoom(DialogRoot dialog)
    {
        foreach (Text text in dialog.Object.GetAll<Text>(Reach.Children))
            if (text.IsRunning && !text.HasRoom())
                session.Report.Error($"\"{dialog.Identifier}\" has no room for \"{text.Content}\"");
    }

    void ExpectClosed(DialogRoot dialog, string means)
    {
        session.Pass(SecondsToSettle);
        if (!dialog.IsHidden)
            session.Report.Error($"\"{dialog.Identifier}\" is not closed by {means}");
        else if (Time.Scale == 0)
            session.Report.Error($"Time stands still after \"{dialog.Identifier}\" was closed by {means}");
    }
}
