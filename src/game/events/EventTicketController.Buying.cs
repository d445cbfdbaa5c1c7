using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// A ticket for a video or for star rings.
public sealed partial class EventTicketController
{
    const string LastVideoProperty = "timeLastVideoForTicket";

    StoreEntry? m_ticketPurchaseVkr;
    StoreEntry? m_ticketPurchaseVideo;

    /// <summary>Asks for a video when none is ready.</summary>
    public bool IsVideoForTicketAvailable => !StoreUtils.IsStoreActive() && StoreUtils.IsVideoAdAvailable();

    /// <summary>The run starts when the video is over.</summary>
    public void WatchVideoForTicket()
    {
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.Tickets);
        Request(m_ticketPurchaseVideo);
    }

    public void BuyEventTicketForVKR()
    {
        if (m_ticketPurchaseVkr is null || m_ticketCount >= m_ticketsMax)
            return;

        // The server's changes to the store put prices back.
        RefreshStoreEntries();
        EventDispatch.GenerateEvent("StartTicketVKR");

        // One save holds both the price and the ticket.
        PropertyStore.SaveAfter(() =>
        {
            if (!Request(m_ticketPurchaseVkr))
                EventDispatch.GenerateEvent("EndTicketVKR");
        });
    }

    static bool Request(StoreEntry? entry)
        => entry is not null
            && StorePurchases.RequestPurchase(entry.m_identifier, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem) is not null;

    void RefreshStoreEntries()
    {
        if (!StoreInitialised)
            return;
        m_ticketPurchaseVkr = GetStoreEntry("Event Ticket VKR");
        m_ticketPurchaseVideo = GetStoreEntry("Event Ticket Video");
        m_ticketPurchaseVkr?.m_cost.m_baseCost[0] = m_ticketVKRCost;
        m_ticketPurchaseVkr?.m_cost.m_playerCost[0] = m_ticketVKRCost;
    }

    void CompletePurchase(StoreEntry? entry)
    {
        if (entry is null)
            return;
        if (entry == m_ticketPurchaseVideo)
            CompleteVideoPurchase();
        else if (entry == m_ticketPurchaseVkr)
            CompleteStarRingPurchase();
    }

    void CompleteVideoPurchase()
    {
        StoreDate(LastVideoProperty, Now);
        GiveTickets(1);
        ReportTicket("video");
        EventDialogController.Instance.Trigger_PledgeTicketForEvent();
    }

    void CompleteStarRingPurchase()
    {
        GiveTickets(1);
        ReportTicket("vkr");
        EventDispatch.GenerateEvent("EndTicketVKR");
    }

    void Event_OnEventAwarded(StoreEntry entry) => CompletePurchase(entry);

    void Event_OnStorePurchaseCompleted(StoreEntry? entry, StorePurchases.Result result)
    {
        if (result == StorePurchases.Result.Success)
            CompletePurchase(entry);
        else
            EventDispatch.GenerateEvent("EndTicketVKR");
    }
}
