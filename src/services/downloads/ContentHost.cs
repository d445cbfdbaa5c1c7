namespace Farlane.Services;

/// <summary>Serves the files below "cdn/" as they are: bundles, events, wallpapers and pictures.</summary>
public sealed class ContentHost
{
    readonly ServerFiles m_files;
    readonly Setting<int> m_speed;

    internal ContentHost(LocalServices services)
    {
        m_files = services.Files;
        m_speed = services.Switches.Number("cdn.speed", "0", "Bytes a second of every download; 0 is no limit");
        services.Routes.Get(Hosts.Cdn, "/*", Serve);
    }

    internal Reply Serve(Request request) => Reply.OfFile(m_files.Find($"cdn{request.Path}")) with { BytesASecond = m_speed.Value };
}
