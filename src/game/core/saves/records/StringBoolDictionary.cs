/*
 * A dictionary from text to flag whose second constructor copies the entries, so that the two
 * change independently afterwards.
 */
namespace Farlane.Game;

public sealed class StringBoolDictionary : Dictionary<string, bool>
{
    public StringBoolDictionary()
    {
    }

    public StringBoolDictionary(StringBoolDictionary other) : base(other)
    {
    }
}
