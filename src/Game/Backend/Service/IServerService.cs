namespace Lumavale.Backend;

/// <summary>The way to the backend and to the signed-in player. A level that is tried out alone has neither.</summary>
public interface IServerService : IService
{
    bool UserLoggedIn { get; }

    /// <summary>Throws while nobody is signed in.</summary>
    IQVUser User { get; }

    IServerInterface Server { get; }

    /// <summary>The clock that countdowns go by: the player can't set it.</summary>
    DateTime ServerTimeUTCNow { get; }

    /// <summary>The levels that the server replaces.</summary>
    MapListData MapListData { get; }

    /// <summary>The index of the server's change to coin prices that holds for this player. No price goes by it yet.</summary>
    int SCPurchasableModifierIndex { get; }

    /// <summary>Keeps the player from pressing anything until <see cref="HidePurchaseBlocker"/> was called as often as this.</summary>
    void ShowPurchaseBlocker();

    void HidePurchaseBlocker();

    /// <inheritdoc cref="ServerService.GetCatalogItem"/>
    ICatalogItem? GetCatalogItemLocal(string? itemId, bool includeAbVariants = false, bool trim = true);

    /// <summary>Sends an event in the background; a failure is only logged.</summary>
    void WriteTelemetryEvent(Dictionary<string, object?> data, string eventName, string eventNamespace = "orvane");
}
