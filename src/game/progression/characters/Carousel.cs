namespace Farlane.Game;

/// <summary>Which courier stands in front on the main menu, and so runs next.</summary>
public sealed class Carousel : MonoSingleton<Carousel>
{
    const string PropertyCharacterSelection = "CharacterSelection";

    int m_frontOfCarousel;

    /// <summary>In place of one who may not be shown comes the next who may.</summary>
    public static Characters.Type FrontCharacter
    {
        get => Instance.Exists ? (Characters.Type)Instance.m_frontOfCarousel : Characters.Type.Kestro;
        set
        {
            int front = FirstShown((int)value, GetNextKldCharacter);
            if (front == Instance.m_frontOfCarousel)
                return;
            Instance.m_frontOfCarousel = front;
            EventDispatch.GenerateEvent("RefreshCarousel");
        }
    }

    public static void MoveRight() => FrontCharacter = (Characters.Type)PeekNext();

    public static void MoveLeft() => FrontCharacter = (Characters.Type)PeekPrevious();

    public static int PeekNext() => FirstShown(GetNextKldCharacter((int)FrontCharacter), GetNextKldCharacter);

    public static int PeekPrevious() => FirstShown(GetPreKldCharacter((int)FrontCharacter), GetPreKldCharacter);

    public static int GetNextKldCharacter(int current) => Beside(current, 1);

    public static int GetPreKldCharacter(int current) => Beside(current, -1);

    public static bool ShouldCharacterShowOnCarousel(int characterIndex)
    {
        var character = (Characters.Type)characterIndex;
        return Characters.IsCharacter(character) && (CharacterState.CharacterUnlocked(character) || IsOnOffer(character));
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.CharacterState);
    }

    static bool IsOnOffer(Characters.Type character)
        => StoreContent.GetStoreEntryForCharacter(character) is { } entry
            && CharacterContentManager.GetIsAvailable(character)
            && (!entry.IsHidden || FestiveEventManager.FindActivatableEventWithThisCharacterAsThePrize(character) is not null);

    /// <summary>Every walk ends, since Kestro is always owned.</summary>
    static int FirstShown(int from, Func<int, int> step)
    {
        while (!ShouldCharacterShowOnCarousel(from))
            from = step(from);
        return from;
    }

    static int Beside(int current, int step)
    {
        Characters.Type[] order = Characters.KLDCharacter;
        int place = Array.IndexOf(order, (Characters.Type)current);
        return (int)(place < 0 ? Characters.Type.Kestro : order[(place + step + order.Length) % order.Length]);
    }

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(PropertyCharacterSelection, m_frontOfCarousel);

    void Event_OnGameDataLoaded(ActiveProperties properties) => FrontCharacter = (Characters.Type)properties.GetInt(PropertyCharacterSelection);
}
