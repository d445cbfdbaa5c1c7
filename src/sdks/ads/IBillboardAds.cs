namespace Farlane.Sdks;

/// <summary>The network that supplies pictures for surfaces in the world.</summary>
public interface IBillboardAds
{
    bool HasSession { get; }
    Camera? RegisteredCamera { get; }

    /// <param name="done">May be called on another thread.</param>
    void StartSession(string asset, int age, string gender, string? playerId, string language, Action done);

    void Pause();

    void Unpause();

    void RegisterCamera(Camera camera);

    void DeregisterCamera();

    void Shutdown();

    /// <summary>Null without a session or a camera, and while paused.</summary>
    Texture? PictureFor(int adSpace);
}
