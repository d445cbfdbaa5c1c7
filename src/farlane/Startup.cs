using Farlane.Engine;
using Farlane.Game;
using Farlane.Services;

namespace Farlane;

/// <summary>Puts the game together. The program, scripts and tests all start here, so that they run the same thing.</summary>
public static class Startup
{
    static RoutedWeb? s_web;
    static bool s_hasBegun;

    /// <summary>Of the game that is running; null when it runs without them.</summary>
    public static LocalServices? Services { get; private set; }

    /// <summary>Ends the game before, starts the services, and leaves an empty world to boot or to load a scene into.</summary>
    public static void Begin(Surroundings around)
    {
        End();
        var doors = new Doors
        {
            Clock = around.Clock,
            Window = around.Window,
            Speaker = around.Speaker,
            Files = around.Files,
            Web = around.Internet,
            Platform = DesktopPlatform.Make(around.Locale),
            Typesetter = around.Typesetter,
            Pictures = around.Pictures,
            Log = around.Log,
        };
        Loop.Start(FarlaneGame.Setup(doors));
        s_hasBegun = true;

        // The settings are read through the doors, so only now.
        if (around.Services is { } home && OnlineSettings.UsesLocalPlatform)
            StartServices(home, around.ServicesPort, doors);
    }

    /// <summary>Saves nothing: a game that shall save is told to quit first.</summary>
    public static void End()
    {
        if (!s_hasBegun)
            return;
        s_hasBegun = false;
        Loop.Reset();
        s_web?.Dispose();
        s_web = null;
        Services?.Stop();
        Services = null;
    }

    static void StartServices(ServiceHome home, int port, Doors doors)
    {
        string[] hosts = [UrlConfig.GetApiHost(), UrlConfig.GetLogHost(), UrlConfig.GetCdnHost(), UrlConfig.GetStoreWebHost()];
        Services = new LocalServices(home, new ServiceOptions
        {
            Desktop = doors.Platform,
            Clock = doors.Clock,
            Content = doors.Files,
            ClientSecret = OnlineSettings.ClientSecret,
            ServerSecret = OnlineSettings.ServerSecret,
            StoreSecret = OnlineSettings.StoreSecret,
            Listens = hosts.Any(Hosts.IsRouted),
            Port = port,
        });
        doors.Clock = Services.Clock;
        doors.Platform = Services.Bridge;
        doors.Web = s_web = new RoutedWeb(Services, doors.Web);
        Services.Start();
    }
}
