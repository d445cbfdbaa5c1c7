namespace Farlane.Game;

/// <summary>
/// The two files of a save, which must agree: the rings are in one, what they bought is in the other. So a save first goes as a
/// whole into one journal, and a journal that a start finds is a save that was cut short.
/// </summary>
sealed class SaveFiles(string folder, string backupFolder)
{
    readonly string m_journal = $"{folder}/save.journal";
    readonly MirroredFile m_records = new($"{folder}/charactersave.data", $"{backupFolder}/cssfn.lib");
    readonly MirroredFile m_properties = new($"{folder}/save.txt", $"{backupFolder}/save.txt");
    volatile bool m_isWritten;

    /// <summary>What "charactersave.data" holds as far as this start knows: no two saves have the same. Null before the first read.</summary>
    volatile string[]? m_ownRecords;

    /// <summary>What it held when it went out of sight. It comes back as it was, however often the game has saved meanwhile.</summary>
    string[] m_outOfSight = [];

    /// <summary>What was read or written last is on the disk. Waits for it.</summary>
    public bool IsOnDisk
    {
        get
        {
            Loop.Doors.Files.Finish();
            return m_isWritten;
        }
    }

    public void Write(IReadOnlyList<ActiveProperties.Property> properties, CharacterSaveProperty records)
    {
        m_isWritten = false;
        string recordText = CharacterFile.Write(records), propertyText = PropertyFile.Write(properties);

        // A save under a key that is not on the disk could never be read again.
        Secrets.Store();
        string[] keys = Secrets.All(Secrets.SaveKey);
        Loop.Doors.Files.WriteSoon(files =>
        {
            m_isWritten = false;
            string replaced = ReadOwnRecords(files, keys);
            files.WriteText(m_journal, $"{recordText}\n{propertyText}");
            m_isWritten = true;
            if (replaced == "")
                m_outOfSight = [.. m_outOfSight.Union(m_ownRecords ?? [])];
            m_ownRecords = [.. m_outOfSight, replaced, recordText];
            m_records.Write(files, recordText);
            m_properties.Write(files, propertyText);
            files.Delete(m_journal);
        });
    }

    /// <summary>One file's damage leaves the other as it is. A journal stays until the next save replaces it.</summary>
    /// <exception cref="IOException">A file that may be sound cannot be opened, or its key has only now come into sight.</exception>
    public Contents Read()
    {
        Secrets.ThrowIfUnreadable();
        Secrets.ThrowIfAppeared(Loop.Doors.Files, Secrets.All(Secrets.SaveKey));
        m_isWritten = true;
        try
        {
            return ReadFiles();
        }
        finally
        {
            m_ownRecords = [MirroredFile.ReadOrEmpty(Loop.Doors.Files, m_records.Name, out _)];
        }
    }

    /// <summary>Holds up no frame. See <see cref="LateProfileException"/>.</summary>
    public void LookForLateFiles()
    {
        string[] keys = Secrets.All(Secrets.SaveKey);
        Loop.Doors.Files.WriteSoon(files => ReadOwnRecords(files, keys));
    }

    /// <summary>The records on the disk, unless this start has neither read nor written them.</summary>
    /// <exception cref="LateProfileException"/>
    string ReadOwnRecords(IFiles files, string[] keys)
    {
        Secrets.ThrowIfAppeared(files, keys);
        string records = MirroredFile.ReadOrEmpty(files, m_records.Name, out _);
        return records == "" || m_ownRecords?.Contains(records) != false ? records : throw new LateProfileException();
    }

    Contents ReadFiles()
    {
        if (MirroredFile.ReadOrSetAside(m_journal, ReadJournal) is { } journal)
            return journal;
        bool hadProperties = m_properties.HasAnyCopy;
        bool hadRecords = m_records.HasAnyCopy;
        var contents = new Contents(m_properties.Exists, m_properties.Read(PropertyFile.Read), m_records.Read(CharacterFile.Read));
        return contents with { IsDamaged = hadProperties && contents.Properties is null || hadRecords && contents.Records is null };
    }

    static Contents ReadJournal(string text)
        => text.Split('\n', 2) is [string records, string properties]
            ? new Contents(true, PropertyFile.Read(properties), CharacterFile.Read(records))
            : throw new FormatException("it is incomplete");

    public sealed record Contents(bool HadPropertyFile, List<ActiveProperties.Property>? Properties, CharacterSaveProperty? Records)
    {
        /// <summary>A file was there, and neither it nor its mirror could be used.</summary>
        public bool IsDamaged { get; init; }
    }
}
