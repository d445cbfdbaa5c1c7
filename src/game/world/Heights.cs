namespace Farlane.Game;

/// <summary>The storeys of the world, in metres above the lowest road, and what the camera sees from each.</summary>
public static class Heights
{
    public const float Sea = -3;

    /// <summary>The floor of the sea of clouds that a spring's flight breaks through.</summary>
    public const float Clouds = 61;

    /// <summary>From here on the clouds hide all that lies below.</summary>
    public const float AboveClouds = 66;

    /// <summary>From the road the mist is full here.</summary>
    public const float MistEnd = 150;

    /// <summary>Higher than any jump from the highest road.</summary>
    const float FlightBegins = 20;
    const float FurthestFromTheAir = 1.6f;

    /// <summary>As in sunkAt of frame.glsl.</summary>
    const float SunkAtMistEnds = 1.15f;

    /// <summary>0 without a camera.</summary>
    public static float OfCamera => Camera.Main?.Transform.Position.Y ?? 0;

    public static bool IsCameraAboveClouds => OfCamera >= AboveClouds;

    /// <summary>0 with the camera on the road, 1 from the clouds up.</summary>
    public static float ShareOfFlight => Maths.SmoothStep(FlightBegins, Clouds, OfCamera);

    /// <summary>Mist and horizon draw back by this factor as the camera rises: a flight sees the road that it will land on.</summary>
    public static float Farsight => float.Lerp(1, FurthestFromTheAir, ShareOfFlight);

    /// <summary>Beyond this the road and its banks have sunk into the sea.</summary>
    public static float Sight => MistEnd * SunkAtMistEnds * Farsight;
}
