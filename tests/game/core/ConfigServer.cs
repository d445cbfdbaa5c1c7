using System.Text;

namespace Farlane.Tests;

/// <summary>Serves configuration files by their name. For a file that it does not have, it never answers.</summary>
public sealed class ConfigServer : Dictionary<string, string>, IWeb
{
    public bool IsOnline => true;

    public void Send(WebRequest request)
    {
        if (!TryGetValue(new Uri(request.Address).Segments[^1], out string? text))
            return;
        Loop.Post(() =>
        {
            request.Receive(Encoding.UTF8.GetBytes(text));
            request.Finish(200, null);
        });
    }
}
