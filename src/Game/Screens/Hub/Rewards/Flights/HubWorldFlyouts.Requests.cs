namespace Lumavale.Screens.Hub;

/// <summary>Flights for which the caller chooses place and size, and may choose when they start.</summary>
public sealed partial class HubWorldFlyouts
{
    public enum FlyoutPositioningScheme { OverridePositions, ThreeBoostersPositioning }

    public enum EmitTrigger { Immediate, CustomWait }

    public enum FlyoutSize { Custom, Medium }

    public sealed class FlyoutLayout
    {
        public FlyoutPositioningScheme LayOutType;
        public SceneObject[] LayoutItemPositions = [];
        public SceneObject? LivesPosition, CurrencyPosition;
    }

    public List<FlyoutLayout> flyoutLayouts = [];
    /// <summary>The scale of an item for each <see cref="FlyoutSize"/>.</summary>
    public float[] flyoutSizes = [1, 1];

    readonly Dictionary<int, bool> customEmitTriggerIdReadyDict = [];

    /// <summary>Shows the items one after another, then flies coins, lives and the rest; ends when all has landed.</summary>
    public async Task ShowFlyout(PNL_HubWorld.FlyoutArgs args)
    {
        var layout = GetLayout(args);
        bool waitsForTrigger = args.emitTriggerArgs.EmitTrigger == EmitTrigger.CustomWait;
        int? trigger = waitsForTrigger ? args.emitTriggerArgs.EmitTriggerID : null;
        if (waitsForTrigger && trigger == null)
            throw new InvalidOperationException("Did not provide a trigger id for a custom wait trigger, and so you have no way to trigger it");
        var totals = RewardTotals.Of(args.productID, args.amount);
        if (totals.Coins > 0 && args.previousCash == null) throw new InvalidOperationException("Need to set previous cash in flyout call");
        var places = PlaceItems(totals.Items, layout, args.positioningIndexOverride);
        EventManager.Fire(this, new RewardComesHomeEvent(args.productID, args.amount));
        using var shown = new Showing(this, totals);
        if (trigger != null) customEmitTriggerIdReadyDict[trigger.Value] = false;

        if (totals.Coins > 0) PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, args.previousCash!.Value);
        bool coinsWait = totals.Coins > 0 && trigger != null;
        if (coinsWait) Show(new(PNL_Currency.Coins, totals.Coins, IsTimed: false), layout.CurrencyPosition!);
        foreach (var (entry, place) in places)
        {
            Show(entry, place);
            await Wait.Seconds(emitDelay);
        }
        if (trigger != null) await Wait.Until(() => customEmitTriggerIdReadyDict[trigger.Value]);

        // The coins themselves fly now, instead of their picture.
        if (coinsWait) shown.Waiting.Dequeue().Item.Object.Destroy();
        if (totals.Coins > 0) await SendCoins(shown, args.previousCash!.Value, totals.Coins, layout.CurrencyPosition!.Position);
        await SendItems(shown);
        await Task.WhenAll(shown.Flights);

        void Show(RewardTotals.Entry entry, SceneObject place)
        {
            var item = SpawnItem(place.Position, flyoutSizes[(int)args.flyoutSize]);
            if (args.flyoutOverrideScalingArgs is { } size)
            {
                item.Object.LocalScale = size.startingScaleGlobal / Object.Scale;
                item.Object.Rect!.SizeDelta = size.startingWidthAndHeight;
            }
            shown.Add(item, entry, args.showAmount);
        }
    }

    /// <summary>Starts the flight of the items that wait for this id.</summary>
    public void TriggerCustomEmit(int emitID)
    {
        if (!customEmitTriggerIdReadyDict.ContainsKey(emitID))
            throw new InvalidOperationException($"Error: No id found in flyout custom emits of this type: {emitID}");
        customEmitTriggerIdReadyDict[emitID] = true;
    }

    FlyoutLayout GetLayout(PNL_HubWorld.FlyoutArgs args)
    {
        var scheme = args.flyoutPositioningScheme;
        var authored = flyoutLayouts.Find(layout => layout.LayOutType == scheme);
        // A scheme needs its layout even if the request brings its own places.
        if (scheme != FlyoutPositioningScheme.OverridePositions && authored?.CurrencyPosition == null)
            throw new InvalidOperationException($"Couldn't find layout for {scheme}");
        if (args.flyoutOverridePositionArgs is { } own)
            return new()
            {
                LayoutItemPositions = own.overridePositions,
                LivesPosition = own.overrideLivesPosition,
                CurrencyPosition = own.overrideCurrencyPosition,
            };
        return scheme != FlyoutPositioningScheme.OverridePositions ? authored! : throw new InvalidOperationException(
            "You've set a flyout positioning scheme to override positions, but you haven't passed in the override args. Erroring");
    }

    /// <summary>Gives each item its place. Lives come first, at a place of their own. Throws if there are too few places, before anything is shown.</summary>
    static List<(RewardTotals.Entry Entry, SceneObject Place)> PlaceItems(List<RewardTotals.Entry> items, FlyoutLayout layout, int? fixedIndex) =>
    [
        .. items.Where(entry => entry.IsLives).Select(entry => (entry, layout.LivesPosition!)),
        .. items.Where(entry => !entry.IsLives).Select((entry, index) => (entry,
            layout.LayoutItemPositions.ElementAtOrDefault(entry.IsTimed ? index : fixedIndex ?? index)
            ?? throw new InvalidOperationException("Somehow spawn index has increased larger than boosters available"))),
    ];
}
