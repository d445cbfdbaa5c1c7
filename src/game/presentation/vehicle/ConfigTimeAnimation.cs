namespace Farlane.Game;

/// <summary>How a vehicle leaves at the end of a ride. Times are game seconds; those of a drop-back hold at the run's start speed.</summary>
public sealed class ConfigTimeAnimation : MonoSingleton<ConfigTimeAnimation>
{
    /// <summary>How far it drops back.</summary>
    [Authored] public float DistanceStopCar { get; set; }

    /// <summary>How long it keeps pace before that.</summary>
    [Authored] public float TimeBeginStopCar { get; set; }

    /// <summary>How long the drop-back takes.</summary>
    [Authored] public float TimeStopCar { get; set; } = 1;

    /// <summary>From the start of the drop-back until the runner may jump and roll again.</summary>
    [Authored] public float TimeDelayCharacterOut { get; private set; }

    /// <summary>How long Zumbo's keeps pace, and how long those who do not climb out stay seated.</summary>
    [Authored] public float TimeBeginStopZumboCar { get; private set; }

    /// <summary>How long the drop-back of Zumbo's takes.</summary>
    [Authored] public float TimeDelayZumboStartThrow { get; private set; }
}
