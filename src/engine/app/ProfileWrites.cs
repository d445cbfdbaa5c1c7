namespace Farlane.Engine;

/// <summary>A full disk or a read-only profile must not end the game: the failure is noted here, so that the player can be told.</summary>
public static class ProfileWrites
{
    public static bool HasFailed { get; private set; }

    /// <summary>False when the disk refused it.</summary>
    public static bool Try(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            Report(fault);
            return false;
        }
    }

    /// <summary>Only the first failure is logged, because every later save repeats it.</summary>
    public static void Report(Exception fault)
    {
        if (fault is LateProfileException)
        {
            Log.Warning(fault.Message);
            App.StartAgain();
            return;
        }
        if (!HasFailed)
            Log.Warning($"The player's files cannot be written, so progress is not saved: {fault.Message}");
        HasFailed = true;
    }
}
