using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>What the lottery tells analytics.</summary>
public sealed partial class LotteryEventScriptable
{
    const string BoardSource = "lotteryPanel";

    public override string EventId => "lottery";

    public override string EventType => "honeymoon";

    public override string TokenType => "lottery_tokens";

    public override bool IncludeAnalytics => IsOpen;

    static IQVAnalyticsService? Analytics => Service.TryGet<IQVAnalyticsService>();

    // The wallet's levelAmt is 0 unless the report is about a won level.
    public override object? GetEventWallet(object? gainContext) =>
        new EventWallet(
            TokenType, Record.LotteryEventTokens, GetTokenRewardForDifficulty(gainContext is Match3CompleteLevelData win ? win.Difficulty : default));

    public override Dictionary<string, int> GetEventItems() => ImageData
        .Zip(Record.ClaimedImageAmounts, (set, count) => (set.ItemID, Count: count))
        .Where(item => item.Count > 0)
        .Concat(CurrentWordData.LetterData.Where(IsFound).Select(letter => (letter.ItemID, 1)))
        .ToDictionary();

    /// <summary>An amount of a currency that can be earned by playing, also when it is bought or spent.</summary>
    static AnalyticsProduct? Earned(string currency, int amount) => Analytics?.ProductFromCurrency(currency, VirtualCurrencyKind.GRIND, amount);

    void EV_LevelWonProduct(object sender, Match3ProductGain gain)
    {
        if (GainedPointsOnLevelWon != 0 && Earned(TokenType, GainedPointsOnLevelWon) is { } tokens) gain.GainProducts.Add(tokens);
    }

    void EV_OnTilePurchased(object sender, LotteryEvents.LotteryEventTilePurchased bought)
    {
        var item = new Reward { ItemID = bought.TileData.ItemID, Amount = 1, Type = RewardType.Item };
        // The report counts one token for a tile, whatever TileCost is.
        Report(BoardSource, $"{BoardSource}_{item.ItemID}", Analytics?.ProductFromRewardData([item]), spent: Earned(TokenType, 1));
    }

    void Report(string source, string name, AnalyticsProduct? received, AnalyticsProduct? spent = null) =>
        EventManager.Fire(this, new OnGenericEventTransactionMade(
            source, name, IsSink: spent != null, TransactionKind.SALE, received ?? new(), spent ?? new()));
}
