/*
 * Fills a window with what is to be shared and reads the file just once, so that the picture on
 * show and the one copied come from the same bytes.
 */
namespace Farlane.Services;

/// <summary>Plays the share sheet: it shows picture and text, says where the file lies, and puts both on the clipboard.</summary>
public sealed class ShareSheet : IShareSheet
{
    readonly LocalServices m_services;

    internal ShareSheet(LocalServices services)
    {
        m_services = services;
        services.Bridge.Provide<IShareSheet>(this);
    }

    public void Share(string file, string title, string text, Action done)
    {
        m_services.Home.Calls.Note("share.open", [new("file", file), new("text", text)]);
        PlatformWindow window = m_services.Windows.Open("share", leavingButton: "Close")
            .Write("Title", title)
            .Write("Text", text)
            .Write("File", file)
            .On("Close", done);
        byte[] png = Loop.Doors.Files.Read(file);
        RawImage frame = window.Part<RawImage>("Picture");
        var picture = new Texture(1, 1);
        // The frame gets its texture only in the callback, and none at all if the bytes prove to
        // be no picture; title, text and file name are shown regardless.
        picture.DecodeSoon(png, isPicture => frame.Texture = isPicture ? picture : null);
        Button copy = window.Part<Button>("CopyText");
        copy.OnPress.Add(() =>
        {
            App.Copy(png, text);
            copy.Need<Text>(Reach.Children).Id = "SETTINGS_COPIED";
        });
    }
}
