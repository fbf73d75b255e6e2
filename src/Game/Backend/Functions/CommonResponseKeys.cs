/*
 * Names the entries that a function's answer can carry, so that the code that writes an entry and
 * the code that applies it agree on one spelling. Each value is the constant's own name, so
 * renaming a constant also changes the JSON.
 */
namespace Lumavale.Backend;

/// <summary>The keys of <see cref="AzureResponseCommon.CommonResponseData"/>.</summary>
public static class CommonResponseKeys
{
    public const string CoreData = nameof(CoreData);
    public const string SecondaryCoreData = nameof(SecondaryCoreData);
    public const string CascadeEventData = nameof(CascadeEventData);
    public const string DailyRushEventData = nameof(DailyRushEventData);
    public const string PartyQuestEventData = nameof(PartyQuestEventData);
    public const string RaceEventData = nameof(RaceEventData);
    public const string VersusEventData = nameof(VersusEventData);
    public const string EndlessOfferEventData = nameof(EndlessOfferEventData);
    public const string LotteryEventData = nameof(LotteryEventData);
    public const string ReturnData = nameof(ReturnData);
    public const string Inventory = nameof(Inventory);
    public const string CurrencyInventory = nameof(CurrencyInventory);
    /// <summary>
    /// AzureResponseCommon writes the whole collected object here again after each change, so the
    /// entry holds all changes so far.
    /// </summary>
    public const string InventoryChanges = nameof(InventoryChanges);
    /// <summary>
    /// Maps each statistic to the amount to add; the next key maps it to a version instead.
    /// </summary>
    public const string StatisticUpdates = nameof(StatisticUpdates);
    public const string StatisticVersionUpdates = nameof(StatisticVersionUpdates);
    public const string EndlessLeaderboardUpdate = nameof(EndlessLeaderboardUpdate);
    public const string EndlessPositionUpdate = nameof(EndlessPositionUpdate);
    public const string EndlessClaimableUpdate = nameof(EndlessClaimableUpdate);
}
