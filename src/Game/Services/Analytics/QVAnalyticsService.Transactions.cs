/*
 * Reports what the player gains and spends, and builds the AnalyticsProduct values that describe
 * it. Callers describe each side with one of the ProductFrom methods, join several with
 * MergeProducts, and hand both sides to RecordTransaction. That sends a custom event with the
 * game's context and a transaction with the two products, tied together by one id. Item types come
 * from the catalog where it knows them, otherwise from a fallback at the call.
 */
using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed partial class QVAnalyticsService
{
    /// <summary>
    /// These names are requested without values. FireEventStatic lets the features and autofill
    /// getters supply them, and drops those that nobody filled.
    /// </summary>
    static readonly string[] TransactionContext =
    [
        "storeSegment", "storeVersion", "additionalMoves", "currentSceneSequence", "adsLimit", "adsAvailable", "adsRemaining", "currentScene",
        "currentTaskID", "match3EndlessIndex", "match3EndlessRealLevelIndex", "match3EndlessDifficulty", "match3IsEndless", "match3LevelTrack",
        "trophies", "match3LevelAttemptID", "match3LevelVersion", "DailyRushTaskCategory", "DailyRushTaskSubType", "DailyRushTaskSequence",
        "DailyRushTaskSetID", "DailyRushTaskMetaData", "DailyRushQuestTimer", .. AnalyticsParameterNames.PartyQuest, "totalCascadePoints",
        "currentCascadeTimer", "currentCascadeGoal", "currentCascadeRewardStage", "currentCascadeEventEndDate", "currentCascadeGoalType",
        "endlessOfferTimeRemaining", "endlessOfferSequence", .. AnalyticsParameterNames.EventBlocks,
    ];

    public void RecordTransaction(
        string source, string name, bool isSink, TransactionKind kind, AnalyticsProduct received, AnalyticsProduct spent, string? transactionId = null,
        Dictionary<string, object?>? extraParameters = null, object? eventContext = null)
    {
        // FireEventStatic makes the same check, but the transaction below doesn't pass through it
        // and needs its own.
        if (!AnalyticsEnabled || !HasConsent) return;
        // Settled before either report is built, so that both carry the same id.
        transactionId ??= RandomString(10);
        var parameters = new Dictionary<string, object?> { ["transactionID"] = transactionId, ["productID"] = name }.Request(TransactionContext);
        // Comes after the request, so a caller's value replaces a requested name, and even the ids
        // set above. The transaction below still uses the arguments.
        foreach (var (key, value) in extraParameters ?? []) parameters[key] = value;
        FireEventStatic("igeEvent", parameters, eventContext: eventContext);
        Reporting.Analytics.Transaction(new AnalyticsTransaction(
            ProductId: name, transactionId, TransactionName: name, source, isSink ? "Sink" : "Source", kind, received, spent));
    }

    /// <summary>
    /// With 36 characters, a length of 10 gives about 3.7 × 10^15 possible ids: repeats are
    /// unlikely but not excluded.
    /// </summary>
    public static string RandomString(int length) => Random.Shared.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789", length);

    /// <summary>
    /// isGrind matters for Cash alone: true gives PREMIUM_GRIND and false PREMIUM, while another
    /// currency is GRIND either way.
    /// </summary>
    public VirtualCurrencyKind GetCurrencyType(string currencyCode, bool isGrind) =>
        currencyCode != VirtualCurrencyNames.Cash ? VirtualCurrencyKind.GRIND
        : isGrind ? VirtualCurrencyKind.PREMIUM_GRIND
        : VirtualCurrencyKind.PREMIUM;

    public AnalyticsProduct ProductFromCurrency(string currencyCode, VirtualCurrencyKind kind, int amount) =>
        new(VirtualCurrencies: [new(currencyCode, kind, amount)]);

    public AnalyticsProduct ProductFromRealMoney(int amount, string currencyType) => new(new AnalyticsRealCurrency(currencyType, amount));

    /// <summary>
    /// A bundle is listed together with its contents. One with two currencies and one plain item
    /// yields two items, the bundle and its content, and two currencies. Bundles inside bundles are
    /// expanded too, so the catalog must not let one contain itself.
    /// </summary>
    public AnalyticsProduct ProductFromItemId(string itemId, string itemType, int amount = 1, bool expandBundle = true)
    {
        var itself = new AnalyticsProduct(Items: [new(itemId, itemType, amount)]);
        // An item that the catalog doesn't know is reported as it is.
        if (!expandBundle || Find(itemId) is not { } bundle) return itself;
        return MergeProducts(
        [
            itself,
            .. bundle.BundleCurrencies.Select(currency => ProductFromCurrency(currency.Id, VirtualCurrencyKind.PREMIUM_GRIND, currency.Quantity)),
            .. bundle.BundleItems.Select(item => ProductFromItemId(item.Id, TypeOf(item.Id) ?? itemType)),
        ]);
    }

    /// <summary>
    /// Rewards count as earned, so Cash becomes PREMIUM_GRIND here. An item without a catalog type
    /// takes the name of its reward type.
    /// </summary>
    public AnalyticsProduct ProductFromRewardData(IReadOnlyList<Reward> rewards) => new(
        VirtualCurrencies:
        [
            .. rewards.Where(line => line.Type == RewardType.Currency)
                .Select(line => new AnalyticsVirtualCurrency(line.ItemID, GetCurrencyType(line.ItemID, isGrind: true), line.Amount)),
        ],
        Items:
        [
            .. rewards.Where(line => line.Type != RewardType.Currency)
                .Select(line => new AnalyticsItem(line.ItemID, TypeOf(line.ItemID) ?? $"{line.Type}", line.Amount)),
        ]);

    public AnalyticsProduct ProductFromServerResponse(AzureResponseCommon? response, bool isGrind = true)
    {
        // Without a response, or when this entry isn't an object, changes is null, both lists are
        // empty and the product has no content.
        var changes = response?.CommonResponseData?[CommonResponseKeys.InventoryChanges] as JsonObject;
        return MergeProducts(
        [
            .. from change in List("virtualCurrencyChanges")
               let code = $"{change["VirtualCurrency"]}"
               select ProductFromCurrency(code, GetCurrencyType(code, isGrind), (int?)change["BalanceChange"] ?? 0),
            .. from change in List("itemChanges")
               let id = $"{change["ItemId"]}"
               select ProductFromItemId(id, TypeOf(id) ?? "Unknown"),
        ]);

        IEnumerable<JsonObject> List(string name) => (changes?[name] as JsonArray)?.OfType<JsonObject>() ?? [];
    }

    /// <summary>
    /// Gives the size of each change without its direction: 500 to 350 and 350 to 500 both yield
    /// 150. A balance missing afterwards counts as 0, and an unchanged one is left out.
    /// RecordTransaction learns the direction from isSink.
    /// </summary>
    public AnalyticsProduct ProductCurrencyFromInventoryChange(IInventory? before, IInventory? after)
    {
        if (before == null || after == null) return new();
        return MergeProducts(
        [
            .. from balance in before.VirtualCurrency
               let change = Math.Abs(after.VirtualCurrency.GetValueOrDefault(balance.Key) - balance.Value)
               where change != 0
               select ProductFromCurrency(balance.Key, GetCurrencyType(balance.Key, isGrind: true), change),
        ]);
    }

    /// <summary>
    /// A product has room for one real currency, so two are refused rather than one being lost.
    /// Entries are strung together, not summed: the same currency twice stays two entries.
    /// </summary>
    public AnalyticsProduct MergeProducts(params AnalyticsProduct[] products)
    {
        if (products.Count(product => product.RealCurrency != null) > 1) throw new InvalidOperationException("Cannot merge multiple real currencies!");
        return new AnalyticsProduct(
            products.Select(product => product.RealCurrency).FirstOrDefault(money => money != null),
            Join(product => product.VirtualCurrencies), Join(product => product.Items));

        // An empty result becomes null, the same as a part that was never given.
        List<T>? Join<T>(Func<AnalyticsProduct, List<T>?> part) =>
            products.SelectMany(product => part(product) ?? []).ToList() is { Count: > 0 } all ? all : null;
    }

    static ICatalogItem? Find(string itemId) => itemId == "" ? null : ServerService.GetCatalogItem(itemId, ignoreHidden: true);

    /// <summary>
    /// A missing or empty type becomes null, so that the callers' fallback after ?? takes effect.
    /// </summary>
    static string? TypeOf(string itemId) => Find(itemId)?.CustomData.GetValueOrDefault("ItemType")?.ToString() is { Length: > 0 } type ? type : null;
}
