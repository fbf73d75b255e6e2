using Lumavale.Backend;
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

/// <summary>Reports what players do. Without it, as without the player's consent, nothing is reported.</summary>
public interface IQVAnalyticsService : IAnalyticsEvents
{
    /// <param name="expandBundle">Adds what the item holds, if it is a bundle; its items count once each.</param>
    AnalyticsProduct ProductFromItemId(string itemId, string itemType, int amount = 1, bool expandBundle = true);

    /// <summary>What a function of the backend has granted or taken.</summary>
    /// <param name="isGrind">True when coins were earned by playing, false when they were paid for.</param>
    AnalyticsProduct ProductFromServerResponse(AzureResponseCommon? response, bool isGrind = true);

    AnalyticsProduct ProductFromRewardData(IReadOnlyList<Reward> rewards);

    AnalyticsProduct ProductFromRealMoney(int amount, string currencyType);

    /// <summary>By how much each balance has changed, without a sign.</summary>
    AnalyticsProduct ProductCurrencyFromInventoryChange(IInventory? before, IInventory? after);

    AnalyticsProduct ProductFromCurrency(string currencyCode, VirtualCurrencyKind kind, int amount);

    /// <summary>Throws when more than one has real money.</summary>
    AnalyticsProduct MergeProducts(params AnalyticsProduct[] products);

    /// <param name="transactionId">Null for a new one.</param>
    void RecordTransaction(
        string source, string name, bool isSink, TransactionKind kind, AnalyticsProduct received, AnalyticsProduct spent, string? transactionId = null,
        Dictionary<string, object?>? extraParameters = null, object? eventContext = null);
}
