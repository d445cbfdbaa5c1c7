namespace Farlane.Game;

/// <summary>Stands in: the roster. Its order is that of the saves.</summary>
public sealed class Characters : MonoSingleton<Characters>
{
    public const int NumCharacters = (int)Type.NUMCHARACTERS;

    public enum Type
    {
        NoCharacter = -1, Kestro, Brannoc, Gorvath, Tamsel, Kovrin, Dravel, Pomrel, Carsip, Mibbet, Tarquil, Stovan, Quentle,
        Hoskel, Pimber, Drossel, Classic_Kestro, Velko_Corrabel, Velko_Gorrimak, Velko_Tuffalin, Velko_Noriva, Wockle_Wockle,
        Wockle_MsWockle, Blix, Zumbo, Frolla, Dorrit, Pim, Tobbin, Quennet, Blix_Xmas, Zumbo_Xmas, Frolla_Xmas, Tobbin_Xmas,
        Zumbo_Racing, Dorrit_Racing, Blix_Racing, Quennet_Racing, Tobbin_Racing, Frolla_Racing, Pim_Racing, Blix_Halloween,
        Tobbin_Halloween, Dorrit_Halloween, Frolla_Halloween, Zumbo_Halloween, Quennet_Halloween, Pim_Halloween, Dorrit_Xmas,
        Quennet_Xmas, Pim_Xmas, Santa, Zumbo_Wrestling, Quennet_Wrestling, Blix_Cardboard, Zumbo_Cardboard, Frolla_Cardboard,
        Quennet_Cardboard, Tobbin_Captain, Blix_Pirate, Dorrit_Pirate, Pim_Pirate, Frolla_NewYear, Pim_NewYear, NUMCHARACTERS,
    }

    /// <summary>The clouds through which a spring throws the runner.</summary>
    [Authored] public SceneObject? CloudObject { get; set; }
}
