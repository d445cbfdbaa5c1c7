using Farlane.Engine;
using Farlane.Game;
using Farlane.Services;

namespace Farlane;

/// <summary>Puts the game together. The program, scripts and tests all start here, so that they run the same thing.</summary>
public static class Startup
{
    /// <summary>Of the game that is running.</summary>
    public static LocalServices? Services { get; private set; }

    /// <summary>Ends the game before, starts the services, and leaves an empty world to boot or to load a scene into.</summary>
    public static void Begin(Surroundings around)
    {
        End();
        Services = new LocalServices(DesktopPlatform.Make(around.Locale));
        Loop.Start(FarlaneGame.Setup(new Doors
        {
            Clock = around.Clock,
            Window = around.Window,
            Speaker = around.Speaker,
            Files = around.Files,
            Web = around.Internet,
            Platform = Services.Bridge,
            Typesetter = around.Typesetter,
            Pictures = around.Pictures,
            Log = around.Log,
        }));
        Services.Start();
    }

    /// <summary>Saves nothing: a game that shall save is told to quit first.</summary>
    public static void End()
    {
        if (Services is null)
            return;
        Loop.Reset();
        Services.Stop();
        Services = null;
    }
}
