using Farlane.Services;
using static Farlane.Game.StoreContent;

namespace Farlane.Tests;

/// <summary>A player at the store, and a look into the shop's books.</summary>
static class Shopping
{
    public static List<Order> Orders => Books(Startup.Services!.Get<Orders>().All);

    /// <summary>Orders that were not refunded.</summary>
    public static int Charges => Orders.Count(order => !order.IsRefunded);

    public static IReadOnlyList<string> Backups => Loop.Doors.Files.List("user/TransactionBackupVer2");

    public static (int Rings, int Stars) Wallet => (RingStorage.TotalBankedRings, RingStorage.TotalStarRings);

    public static T Books<T>(Func<Sql, T> read) => Startup.Services!.Database.Ask(read).Result;

    public static StoreEntry Entry(string name) => GetStoreEntry(name)!;

    public static BootedGame Begin(params string[] switches) => BootedGame.WithServices(switches).WhenIdle();

    /// <summary>Steps until the store takes requests, and a second more for whatever it does by itself.</summary>
    public static BootedGame WhenIdle(this BootedGame game)
    {
        game.StepUntil(() => !StoreUtils.IsStoreActive(), seconds: 45);
        game.Pass(1);
        return game;
    }

    public static StoreEntry? Request(string name, TransactionBackup.StoreType route = TransactionBackup.StoreType.Google)
        => StorePurchases.RequestPurchase(name, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem, route);

    public static void Buy(this BootedGame game, string name, TransactionBackup.StoreType route = TransactionBackup.StoreType.Google)
    {
        Assert.NotNull(Request(name, route));
        game.WhenIdle();
    }

    public static void Fill(int rings, int stars = 0) => PropertyStore.SaveAfter(() =>
    {
        RingStorage.TotalBankedRings = rings;
        RingStorage.TotalStarRings = stars;
    });

    /// <summary>As a file of the server says.</summary>
    public static void ModifyStock(string file)
    {
        StoreModifier.Instance.CacheStoreModifiers(LSONFaster.Create(file, LSONFaster.LSONFlags.AllowDuplicateRoots)!);
        StoreModifier.Instance.ModifyStockList();
    }

    public static void CloseDialogs()
    {
        while (DialogStack.IsDialogShown)
            DialogStack.HideDialog();
    }

    /// <summary>Presses the one active button whose path ends so, and waits for a dialog to shrink away.</summary>
    public static void Tap(this BootedGame game, string parent, string button)
    {
        QVButton pressed = Scenes.FindAll<QVButton>().Single(found => found.Object.Name == button && found.Object.Parent!.Name == parent);
        game.Read(pressed);
        pressed.Submit();
        game.Pass(.8);
    }

    public static void Open(this BootedGame game, MenuEnums page)
    {
        MenuStack.MoveToPage(page, false);
        game.Pass(.6);
    }
}
