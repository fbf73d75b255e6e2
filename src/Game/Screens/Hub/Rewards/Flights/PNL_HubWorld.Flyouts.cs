using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>What other screens ask of the hub when the player has been given something; <see cref="HubWorldFlyouts"/> does the flying.</summary>
public sealed partial class PNL_HubWorld
{
    /// <param name="productID">An item or bundle of the catalogue, or "CN".</param>
    /// <param name="amount">Number of coins or items; 1 for a bundle.</param>
    /// <param name="positioningIndexOverride">The index of the place for all boosters that have a count; null to give each its own place.</param>
    /// <param name="previousCash">The player's coins before the reward; required if the reward has coins.</param>
    public sealed record FlyoutArgs(
        string productID, HubWorldFlyouts.FlyoutPositioningScheme flyoutPositioningScheme, int amount, bool showAmount = true,
        HubWorldFlyouts.FlyoutSize flyoutSize = HubWorldFlyouts.FlyoutSize.Medium, int? positioningIndexOverride = null,
        FlyoutCustomEmitTriggerArgs emitTriggerArgs = default, int? previousCash = null,
        FlyoutOverridePositionArgs? flyoutOverridePositionArgs = null, FlyoutOverrideScalingArgs? flyoutOverrideScalingArgs = null);

    public readonly record struct FlyoutCustomEmitTriggerArgs(HubWorldFlyouts.EmitTrigger EmitTrigger, int? EmitTriggerID = null);

    /// <summary>Where the parts of the reward appear. The place for lives or coins is null only if the reward has none.</summary>
    public sealed record FlyoutOverridePositionArgs(SceneObject[] overridePositions, SceneObject? overrideLivesPosition, SceneObject? overrideCurrencyPosition);

    /// <summary>The scale and size of a picture that the caller has shown, so that the item replaces it without a jump.</summary>
    public sealed record FlyoutOverrideScalingArgs(Vector2 startingScaleGlobal, Vector2 startingWidthAndHeight);

    /// <inheritdoc cref="HubWorldFlyouts.ShowFlyout"/>
    public Task NewSystemShowFlyout(FlyoutArgs args) => HubWorldFlyouts.Instance.ShowFlyout(args);

    /// <inheritdoc cref="HubWorldFlyouts.TriggerCustomEmit"/>
    public void TriggerCustomFlyout(int id) => HubWorldFlyouts.Instance.TriggerCustomEmit(id);

    /// <inheritdoc cref="HubWorldFlyouts.ShowCoinFlyout"/>
    public Task ShowCoinFlyout(int previousCash, int gainedCash, Vector2 fromPosition) =>
        HubWorldFlyouts.Instance.ShowCoinFlyout(previousCash, gainedCash, fromPosition);

    public Vector2 GetStoreFlyoutCurrencyFromPosition() => HubWorldFlyouts.Instance.StoreCoinsStart.Position;

    /// <summary>Like <see cref="HubWorldFlyouts.ShowBundle"/>, for a caller that doesn't wait.</summary>
    public void ShowStoreFlyout(string productId, int previousCash) =>
        HubWorldFlyouts.Instance.ShowBundle(productId, previousCash).Forget($"Showing {productId}");

    /// <summary>Flies one item of a gift into the hub, and ends when it has landed.</summary>
    /// <param name="customObj">The caller's own picture of the item, which is switched off at the end; null to make a new one.</param>
    /// <param name="endTransform">Where the item lands; null for the counter of lives or the play button.</param>
    public Task SpawnGiftFlyout(string boosterOrLivesId, SceneObject start, UI_RewardFlyout? customObj = null, SceneObject? endTransform = null)
    {
        var flyouts = HubWorldFlyouts.Instance;
        customObj?.Object.Position = start.Position;
        return flyouts.Fly(customObj ?? flyouts.SpawnItem(start.Position, scale: 1), boosterOrLivesId, keep: customObj != null, endTransform);
    }
}
