namespace Farlane.Game;

/// <summary>What a button sounds like.</summary>
public enum QVAudioTypes
{
    None,
    Disabled,
    Neutral,
    Positive,
    Negative,
    Action,
    BuyItem,
    Fanfair,
}
