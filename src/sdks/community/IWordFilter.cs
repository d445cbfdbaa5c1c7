namespace Farlane.Sdks;

public interface IWordFilter
{
    /// <summary>Whole words, in any case.</summary>
    bool IsOffensive(string word);
}
