namespace Farlane.Engine;

/// <summary>A component that is authored with names which only it can check, such as a text's id.</summary>
public interface INamesThings
{
    /// <summary>What is wrong with them, or null. Asked when its file has been read, and reported with file and line.</summary>
    string? FindWrongName();
}
