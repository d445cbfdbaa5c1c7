/*
 * Holds a dictionary from text to text, empty at first, and a flag that starts false.
 */
namespace Farlane.Game;

public sealed class PowerUpsInventorySave
{
    public Dictionary<string, string> powerup = [];
    public bool addPowerupsFromAllCharactersFlag;
}
