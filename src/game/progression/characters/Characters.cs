namespace Farlane.Game;

/// <summary>The roster. The order of <see cref="Type"/> is that of the saves.</summary>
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

    /// <summary>The order of the carousel. Whoever is missing here can be owned and played, but not browsed to.</summary>
    public static readonly Type[] KLDCharacter =
    [
        Type.Kestro, Type.Frolla_NewYear, Type.Pim_NewYear,
        Type.Zumbo, Type.Frolla, Type.Tobbin, Type.Dorrit, Type.Quennet, Type.Pim,
        Type.Blix_Xmas, Type.Zumbo_Xmas, Type.Frolla_Xmas, Type.Tobbin_Xmas, Type.Dorrit_Xmas, Type.Quennet_Xmas, Type.Pim_Xmas,
        Type.Blix_Racing, Type.Zumbo_Racing, Type.Frolla_Racing, Type.Tobbin_Racing, Type.Dorrit_Racing, Type.Quennet_Racing, Type.Pim_Racing,
        Type.Zumbo_Wrestling, Type.Quennet_Wrestling,
        Type.Blix_Halloween, Type.Zumbo_Halloween, Type.Frolla_Halloween, Type.Tobbin_Halloween, Type.Dorrit_Halloween,
        Type.Quennet_Halloween, Type.Pim_Halloween,
        Type.Tobbin_Captain, Type.Blix_Pirate, Type.Dorrit_Pirate, Type.Pim_Pirate,
        Type.Blix_Cardboard, Type.Zumbo_Cardboard, Type.Frolla_Cardboard, Type.Quennet_Cardboard,
        Type.Santa,
    ];

    public static IEnumerable<Type> All => Enumerable.Range(0, NumCharacters).Select(index => (Type)index);

    /// <summary>The clouds through which a spring throws the runner.</summary>
    [Authored] public SceneObject? CloudObject { get; set; }

    public static bool IsCharacter(Type type) => type is >= 0 and < Type.NUMCHARACTERS;
}
