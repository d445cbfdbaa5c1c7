namespace Farlane.Engine;

/// <summary>Has no pages: it answers 404 in the next frame, or nothing can be reached.</summary>
public sealed class EmptyWeb : IWeb
{
    public bool IsOnline { get; set; } = true;

    /// <summary>All that was asked.</summary>
    public List<WebRequest> Sent { get; } = [];

    public void Send(WebRequest request)
    {
        Sent.Add(request);
        Loop.Post(() => request.Finish(IsOnline ? 404 : 0, IsOnline ? null : "no connection"));
    }
}
