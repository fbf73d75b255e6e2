using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The chain of free and paid stages.</summary>
static class EndlessOfferFunctions
{
    /// <summary>
    /// A paid stage is had in exchange for its bundle, also out of turn: a payment may come when its day is over. If the stage on offer has been paid
    /// before, the player keeps the bundle for that.
    /// </summary>
    [Function(IsCarried = true)]
    static void EndlessOfferClaim(FunctionCall call)
    {
        var (record, stage) = (new EventRecord(call, "EndlessOfferDataKey", "EndlessOfferEventData"), call.Arguments.Amount("ClaimStage"));
        bool isBought = call.Arguments.Text("IAPItemInstanceID") != "", isOnOffer = !isBought || stage == record.Number("CurrentStage");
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
