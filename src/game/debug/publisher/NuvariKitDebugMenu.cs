/*
 * Offers a window with buttons that open the SDK's own menu, send three test events, or close the
 * window. The single instance is made at first use and kept, while its buttons are made anew by
 * DoShow at each showing.
 */
namespace Farlane.Game;

/// <summary>Opens the menu of the publisher's SDK, and sends it events with a value of every type.</summary>
public sealed class NuvariKitDebugMenu() : CustomWindow("nuvariKit_DebugMenu", "nuvariKit Debug Menu")
{
    public static NuvariKitDebugMenu INSTANCE => field ??= new NuvariKitDebugMenu();

    public static void ShowNuvariKitDebugMenu() => INSTANCE.Show();

    /// <summary>
    /// The menu button binds to the object that NuvariKit.INSTANCE gives while the buttons are
    /// made. TestTracking reads INSTANCE at every press instead.
    /// </summary>
    protected override void DoShow(SceneObject mainPanelContainer) => AddButtons(mainPanelContainer,
        ("ShowNuvariKitMenuButton", "Menu", NuvariKit.INSTANCE.showMenu),
        ("TestTrackingButton", "Test tracking", TestTracking),
        ("ExitButton", "Exit", Close));

    static void TestTracking()
    {
        NuvariKit.INSTANCE.trackEvent("event1", "TEST");
        NuvariKit.INSTANCE.trackEvent("event2", "TEST", 123);
        // The keys name types, so the log shows what became of each value, including null and an
        // object without a JSON form.
        NuvariKit.INSTANCE.trackEvent("event3", "TEST", new Dictionary<string, object?>
        {
            ["sbyte"] = (sbyte)1,
            ["short"] = (short)2,
            ["int"] = 3,
            ["long"] = 4L,
            ["byte"] = (byte)5,
            ["ushort"] = (ushort)6,
            ["uint"] = 7U,
            ["ulong"] = 8UL,
            ["char"] = '\t',
            ["float"] = 10.1f,
            ["double"] = 11.2f,
            ["decimal"] = 12.3m,
            ["bool"] = true,
            ["null"] = null,
            ["string"] = "This is a string",
            ["object"] = new object(),
        });
    }
}
