using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The chain of free and paid stages.</summary>
static class EndlessOfferFunctions
{
    /// <summary>
    /// Claims a stage. A paid stage uses up the bundle that was bought for it, even when the stage isn't the current one: a payment may come after the offer's
    /// day. If the current stage was paid out before, the player keeps the bundle.
    /// </summary>
    [Function(IsCarried = true)]
    static void EndlessOfferClaim(FunctionCall call)
    {
        var record = new EventRecord(call, keyArgument: "EndlessOfferDataKey", updateKey: "EndlessOfferEventData");
        int stage = call.Arguments.Amount("ClaimStage");
        bool isBought = call.Arguments.Text("IAPItemInstanceID") != "";
        bool isOnOffer = !isBought || stage == record.Number("CurrentStage");
        if (!isOnOffer || record.FirstTime(stage))
        {
            if (isBought) Open(call, call.Inventory.Instance(call.Arguments.Name("IAPItemInstanceID")));
            call.GiveRewards("RewardData");
        }
        if (isOnOffer) record.Set("CurrentStage", checked(stage + 1));
        record.Store();
    }

    static void Open(FunctionCall call, ItemInstance instance)
    {
        var bundle = call.Backend.Title.Item(instance.ItemId!);
        if (bundle.Tags?.Contains(Orders.EndlessOfferTag) != true) throw new Refusal($"{bundle.ItemId} is no bundle of the offer");
        call.Inventory.Use(instance, 1);
        call.Inventory.GiveContents(bundle);
    }
}
