using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The chain of free and paid stages.</summary>
static class EndlessOfferFunctions
{
    /// <summary>A paid stage is had in exchange for its bundle; if the stage has been paid before, the player keeps the bundle for the next.</summary>
    [Function(IsCarried = true)]
    static void EndlessOfferClaim(FunctionCall call)
    {
        var (record, stage) = (new EventRecord(call, "EndlessOfferDataKey", "EndlessOfferEventData"), call.Arguments.Amount("ClaimStage"));
        if (record.FirstTime(stage))
        {
            if (call.Arguments.Text("IAPItemInstanceID") != "") Open(call, call.Inventory.Instance(call.Arguments.Name("IAPItemInstanceID")));
            call.GiveRewards("RewardData");
        }
        record.Set("CurrentStage", checked(stage + 1));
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
