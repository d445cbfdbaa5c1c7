namespace Farlane.Game;

/// <summary>Stands in: the question that keeps children from payments and links. This platform does not need it.</summary>
public static class ParentalGateController
{
    public static void CheckRequestSetAge(Action<bool> callback, bool showFromOptionsMenu, bool allPlatform) => callback(showFromOptionsMenu);
}
