using Lumavale.Outside.AppStore;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>The store's pack of tokens. The purchase is confirmed only when they are saved; until then the store delivers it at each start.</summary>
public sealed class LotteryTokensIAPProduct : IAPProduct
{
    public const string Id = "lottery_event_tokens";

    public override AsyncResult<bool> ApplyProduct() => Apply(orderId: "");

    public override AsyncResult<bool> ApplyOrder(StoreOrder order) => Apply(order.OrderId);

    AsyncResult<bool> Apply(string orderId) => AsyncResult<bool>.FromTask(async () =>
    {
        if (RealtimeEventService.Instance == null)
        {
            EngineLog.Error("Granting lottery tokens late");
            await ServiceProvider.OnInitialisedAsync<QVRealtimeEventService>();
        }
        return await LotteryEventScriptable.Current.GrantBoughtTokens(orderId) && await base.ApplyProduct().Task;
    });

    [AfterFirstScene]
    static void Init() => EventManager.Listen<StoreService.StoreProductBuilder>((_, builder) => builder.AddCustomProduct(Id, new LotteryTokensIAPProduct()));
}
