using System.Globalization;

namespace Farlane.Game;

/// <summary>Everything the game remembers of a player: named properties, and the records of the character save.</summary>
public static partial class PropertyStore
{
    const string DateTimeFormat = "MM/dd/yyyy HH:mm:ss";

    const string AsideFolder = "user/replaced";

    static readonly List<Func<bool>> s_loadDelegates = [];
    static readonly HashSet<SaveMode> s_pending = [];
    static readonly SaveMoments s_moments = new();
    static SaveFiles? s_files;
    static bool s_isLoading, s_isSaving, s_isChanging, s_hasLoaded;

    // The files could not be opened. They may be sound, so they are not replaced.
    static bool s_isLockedOut;

    public enum SaveMode
    {
        Immediate,
        OnRingsBanking,
        OnKestroDeath,
        MainMenu,
        None,
    }

    /// <summary>Null before the first load.</summary>
    public static ActiveProperties ActiveProperties { get; private set; } = null!;

    public static CharacterSaveProperty characterSave { get; private set; } = new();
    public static bool IsReady => !s_isLoading && !s_isSaving;
    public static bool filePreviouslyExisted { get; private set; }
    public static bool freshSaveGame => ActiveProperties?.freshSavegame ?? true;

    /// <summary>There was a save, and some or all of it could not be read.</summary>
    public static bool HasFailedToRead { get; private set; }

    /// <summary>
    /// Nothing that was to be saved at once is missing on the disk, for which this waits. To be asked before the only other proof of
    /// something is given up, such as the receipt of a payment.
    /// </summary>
    public static bool IsOnDisk => !s_isLockedOut && !s_isChanging && !s_pending.Contains(SaveMode.Immediate) && Files.IsOnDisk;

    static SaveFiles Files => s_files ??= new SaveFiles(ZVPlugin.GetInternalStoragePath(), ZVPlugin.GetExternalStoragePath());

    /// <summary>True from the end of the first delivery of "OnGameDataLoaded".</summary>
    public static bool IsSaveGameLoaded() => s_hasLoaded;

    /// <summary>Reaches the disk with the next save.</summary>
    public static void Store(string? propertyName, string? value)
    {
        if (propertyName is null)
            return;
        if (ActiveProperties is null)
            Log.Info($"\"{propertyName}\" is not stored: the save has not been read yet");
        else
            ActiveProperties.Set(propertyName, value ?? "");
    }

    public static void Store(string? propertyName, bool value) => Store(propertyName, value.ToString());

    public static void Store(string? propertyName, long value) => Store(propertyName, value.ToString(CultureInfo.InvariantCulture));

    public static void Store(string? propertyName, float value) => Store(propertyName, value.ToString(CultureInfo.InvariantCulture));

    public static void Store(string? propertyName, double value) => Store(propertyName, value.ToString(CultureInfo.InvariantCulture));

    public static void Store(string? propertyName, DateTime value) => Store(propertyName, value.ToString(DateTimeFormat, CultureInfo.InvariantCulture));

    /// <summary>Saves now, or at the next moment of that kind.</summary>
    public static void Save(SaveMode mode)
    {
        // A running save takes the values along; an empty store must never replace the player's files.
        if (mode == SaveMode.None || s_isSaving || ActiveProperties is null)
            return;
        s_pending.Add(mode);
        if (!s_isLoading)
            SaveIfPending(SaveMode.Immediate);
    }

    /// <summary>For a change that several owners make in turn: a save that one of them asks for meanwhile would hold half of it.</summary>
    public static void SaveAfter(Action change)
    {
        bool wasChanging = s_isChanging;
        s_isChanging = true;
        try
        {
            change();
        }
        finally
        {
            s_isChanging = wasChanging;
        }
        Save(SaveMode.Immediate);
    }

    /// <summary>Brings the store up to date with what its owners hold, without writing it.</summary>
    public static void CollectFromOwners()
    {
        if (!IsReady)
            return;
        s_isSaving = true;
        try
        {
            EventDispatch.GenerateEvent("OnGameDataSaveRequest");
        }
        finally
        {
            s_isSaving = false;
        }
    }

    /// <summary>Starts the game again when the player's files have come into sight only after its start. Holds up no frame.</summary>
    public static void LookForLateFiles() => Files.LookForLateFiles();

    /// <summary>Before the save is replaced. The game never reads the copy; a person can put its files back.</summary>
    public static void SetCopyAside()
        => ProfileWrites.Try(() => new SaveFiles(AsideFolder, $"{AsideFolder}/backup").Write(ActiveProperties.All, characterSave));

    public static void DeleteCopyAside() => ProfileWrites.Try(() => Loop.Doors.Files.WriteSoon(files =>
    {
        foreach (string file in files.List(AsideFolder))
            files.Delete(file);
    }));

    /// <summary>Reads the files and hands the result to every owner. The delegates may put a remote copy in its place.</summary>
    public static void Load(bool loadDelegates)
    {
        ActiveProperties ??= new ActiveProperties();
        s_moments.Listen();
        Reset(loadingStateOk: true);
        s_isLoading = true;
        try
        {
            Read();
            if (loadDelegates)
                foreach (Func<bool> load in s_loadDelegates.ToArray())
                    ActiveProperties.IsFromRemote |= load();
            LoadEvent.GenerateEvent(ActiveProperties);
            s_hasLoaded = true;
        }
        finally
        {
            s_isLoading = false;
        }

        // Only now: owners that were not served yet would have stored their start values over the player's.
        SaveIfPending(SaveMode.Immediate);
    }

    public static void Reset(bool loadingStateOk)
    {
        ActiveProperties?.Clear();
        characterSave = new CharacterSaveProperty();
    }

    /// <summary>The callback answers whether it took the data from the remote copy.</summary>
    public static void AddLoadDelegateEvent(Func<bool> callback) => s_loadDelegates.Add(callback);

    public static uint CalculateSaltAndHashedString(string toHash) => SaltedCheck.Of(toHash, GameSettings.SaveSalt);

    static void Read()
    {
        SaveFiles.Contents contents = ReadFiles();
        HasFailedToRead |= contents.IsDamaged;
        filePreviouslyExisted = contents.HadPropertyFile;
        ActiveProperties.freshSavegame = contents is { Properties: null, Records: null };
        characterSave = contents.Records ?? characterSave;
        foreach (ActiveProperties.Property property in contents.Properties ?? [])
            ActiveProperties.Set(property.m_name, property.m_value);
        if (contents is { Properties: not null, Records: null })
            SavePast.Forget();
    }

    static SaveFiles.Contents ReadFiles()
    {
        s_isLockedOut = false;
        try
        {
            return Files.Read();
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            Log.Warning($"The saved game cannot be opened and is left as it is: {fault.Message}");
            if (fault is LateProfileException)
                App.StartAgain();
            s_isLockedOut = true;
            return new SaveFiles.Contents(HadPropertyFile: true, null, null) { IsDamaged = true };
        }
    }

    static void WriteFiles()
    {
        if (s_isLockedOut)
        {
            Secrets.Store();
            throw new IOException("the saved game could not be opened");
        }
        Files.Write(ActiveProperties.All, characterSave);
    }

    static void SaveIfPending(SaveMode moment)
    {
        if (!s_pending.Contains(moment) || !IsReady || s_isChanging)
            return;
        s_isSaving = true;
        try
        {
            EventDispatch.GenerateEvent("OnGameDataSaveRequest");
            if (ProfileWrites.Try(WriteFiles))
                s_pending.Clear();
            else
                s_pending.Remove(SaveMode.Immediate);
        }
        finally
        {
            s_isSaving = false;
        }
    }

    /// <summary>Hears the bus for the store, which as a static class cannot.</summary>
    sealed class SaveMoments
    {
        public void Listen()
        {
            EventDispatch.RegisterInterest("OnRingsBanking", this);
            EventDispatch.RegisterInterest("OnKestroDeath", this);
            EventDispatch.RegisterInterest("OnGamePause", this);
            EventDispatch.RegisterInterest("MainMenuActive", this);
        }

        static void Event_OnRingsBanking() => SaveIfPending(SaveMode.OnRingsBanking);

        static void Event_OnKestroDeath() => SaveIfPending(SaveMode.OnKestroDeath);

        /// <summary>A paused run may never go on. If it does, the saves that were asked for still come at their moments.</summary>
        static void Event_OnGamePause()
        {
            SaveMode[] pending = [.. s_pending];
            if (pending.Length > 0)
                Save(SaveMode.Immediate);
            s_pending.UnionWith(pending);
        }

        static void Event_MainMenuActive() => SaveIfPending(SaveMode.MainMenu);
    }
}
