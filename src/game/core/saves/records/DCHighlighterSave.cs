/*
 * Holds one flag as plain data, false in a new record.
 */
namespace Farlane.Game;

public sealed class DCHighlighterSave
{
    public bool dchighlightDisplayed;
}
