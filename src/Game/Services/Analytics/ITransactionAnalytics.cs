/*
 * Describes what changes hands as products. A caller builds them from an item, a currency or two
 * states of an inventory, joins them with MergeProducts where needed, and passes what was received
 * and what was spent to RecordTransaction.
 */
using Lumavale.Backend;
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

/// <summary>Reports what players gain and spend. Without it, as without the player's consent, nothing is reported.</summary>
public interface ITransactionAnalytics : IService
{
    AnalyticsProduct ProductFromItemId(string itemId, string itemType, int amount = 1, bool expandBundle = true);

    AnalyticsProduct ProductFromCurrency(string currencyCode, VirtualCurrencyKind kind, int amount);

    AnalyticsProduct ProductCurrencyFromInventoryChange(IInventory before, IInventory after);

    AnalyticsProduct MergeProducts(params AnalyticsProduct[] products);

    void RecordTransaction(
        string source, string name, bool isSink, TransactionKind kind, AnalyticsProduct received, AnalyticsProduct spent,
        string? transactionId = null, Dictionary<string, object>? extraParameters = null, object? eventContext = null);
}
