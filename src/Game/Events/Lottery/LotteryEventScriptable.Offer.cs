using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>Sells tokens for real money.</summary>
public sealed partial class LotteryEventScriptable
{
    const string OfferSource = "store_lottery";
    const int OrdersKept = 10;

    /// <summary>Number of tokens in one purchase.</summary>
    public int OutOfCurrencyAwardedTokens { get; set; } = 4;

    /// <summary>True when the tokens are bought and can be used now.</summary>
    public async Task<bool> TryPurchaseOfferIAP(string? productId)
    {
        if (EventSaver is not RealtimeEventSaverPlayFab) throw new InvalidOperationException("No playfab event saver set!");
        return !productId.IsNullOrEmpty() && await Service.Get<StoreService>().Buy(productId) && AutoClaimGenericIAP();
    }

    /// <summary>Adds bought tokens to the record. If that can't be saved, it adds nothing and returns false.</summary>
    internal async Task<bool> GrantBoughtTokens(string orderId)
    {
        if (Record.GrantedOrders.Contains(orderId)) return true;
        var record = Record;
        int tokens = OutOfCurrencyAwardedTokens;
        int carriedTokens = record is { EventIsActive: true, HasEventClosed: false } ? 0 : tokens;
        if (orderId != "") record.GrantedOrders = [.. record.GrantedOrders.TakeLast(OrdersKept - 1), orderId];
        record.LotteryEventTokens += tokens;
        record.CarriedTokens += carriedTokens;
        var save = await AsyncCall.TrySaveProgress(SaveEventDataAsync, AsyncCall.LoadingScreenType.None, rethrowException: false);
        if (save.Successful) return true;
        record.LotteryEventTokens = Math.Max(0, record.LotteryEventTokens - tokens);
        record.CarriedTokens = Math.Max(0, record.CarriedTokens - carriedTokens);
        record.GrantedOrders.Remove(orderId);
        return false;
    }

    /// <summary>False when the instance is no longer active: the tokens then wait for the next one.</summary>
    bool AutoClaimGenericIAP()
    {
        if (Record.EventIsActive) Report(source: OfferSource, name: OfferSource, Earned(TokenType, OutOfCurrencyAwardedTokens));
        else EngineLog.Error("Event is not active!");
        return Record.EventIsActive;
    }
}
