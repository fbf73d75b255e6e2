using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>What other screens ask of the hub when the player has been given something; <see cref="HubWorldFlyouts"/> does the flying.</summary>
public sealed partial class PNL_HubWorld
{
    /// <param name="productID">An item or bundle of the catalogue, or "CN".</param>
    /// <param name="amount">Of coins, or of a product that is no bundle.</param>
    /// <param name="positioningIndexOverride">The place of all counted boosters, instead of one place after another.</param>
    /// <param name="previousCash">The coins before the reward; needed whenever it holds some.</param>
    public sealed record FlyoutArgs(
        string productID, HubWorldFlyouts.FlyoutPositioningScheme flyoutPositioningScheme, int amount, bool showAmount = true,
        HubWorldFlyouts.FlyoutSize flyoutSize = HubWorldFlyouts.FlyoutSize.Medium, int? positioningIndexOverride = null,
        FlyoutCustomEmitTriggerArgs emitTriggerArgs = default, int? previousCash = null,
        FlyoutOverridePositionArgs? flyoutOverridePositionArgs = null, FlyoutOverrideScalingArgs? flyoutOverrideScalingArgs = null);

    public readonly record struct FlyoutCustomEmitTriggerArgs(HubWorldFlyouts.EmitTrigger EmitTrigger, int? EmitTriggerID = null);

    public sealed record FlyoutOverridePositionArgs(SceneObject[] overridePositions, SceneObject? overrideLivesPosition, SceneObject? overrideCurrencyPosition);

    /// <summary>So that an item takes the place of one that the caller has shown, without a jump.</summary>
    public sealed record FlyoutOverrideScalingArgs(Vector2 startingScaleGlobal, Vector2 startingWidthAndHeight);

    /// <inheritdoc cref="HubWorldFlyouts.ShowFlyout"/>
    public Task NewSystemShowFlyout(FlyoutArgs args) => HubWorldFlyouts.Instance.ShowFlyout(args);

    /// <inheritdoc cref="HubWorldFlyouts.TriggerCustomEmit"/>
    public void TriggerCustomFlyout(int id) => HubWorldFlyouts.Instance.TriggerCustomEmit(id);

    /// <inheritdoc cref="HubWorldFlyouts.ShowCoinFlyout"/>
    public Task ShowCoinFlyout(int previousCash, int gainedCash, Vector2 fromPosition) => HubWorldFlyouts.Instance.ShowCoinFlyout(previousCash, gainedCash, fromPosition);

    public Vector2 GetStoreFlyoutCurrencyFromPosition() => HubWorldFlyouts.Instance.StoreCoinsStart.Position;

    /// <summary>Flies what a bundle has brought, while the caller goes on.</summary>
    public void ShowStoreFlyout(string productId, int previousCash) => HubWorldFlyouts.Instance.ShowBundle(productId, previousCash).Forget($"Showing {productId}");

    /// <summary>Flies one item of a gift home, and ends when it has landed.</summary>
    /// <param name="customObj">The caller's own picture of it, which is switched off at the end. None: one is made.</param>
    /// <param name="endTransform">None: the counter of lives, or the play button.</param>
    public Task SpawnGiftFlyout(string boosterOrLivesId, SceneObject start, UI_RewardFlyout? customObj = null, SceneObject? endTransform = null)
    {
        var flyouts = HubWorldFlyouts.Instance;
        customObj?.Object.Position = start.Position;
        return flyouts.Fly(customObj ?? flyouts.SpawnItem(start.Position, scale: 1), boosterOrLivesId, keep: customObj != null, endTransform);
    }
}
