using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>The button that buys a pack of tokens. It can't be pressed while the store is closed.</summary>
public sealed class UI_LotteryEventStoreItem : Component
{
    public required UILocLabelTextMesh quantityLabel;
    public required UILocLabelTextMesh PriceLabel { get; set; }

    [NotAuthored]
    public Action? OnOfferPurchased { get; set; }

    public async Task UI_PurchaseOffer()
    {
        var lottery = LotteryEventScriptable.Current;
        if (!await lottery.TryPurchaseOfferIAP(LotteryTokensIAPProduct.Id)) return;
        OnOfferPurchased?.Invoke();
        EventManager.Fire(this, new LotteryEvents.LotteryEventIAPOfferPurchased(lottery.OutOfCurrencyAwardedTokens));
    }

    protected override void OnEnable()
    {
        var product = Service.Get<StoreService>().Manager.Products.GetProduct(LotteryTokensIAPProduct.Id);
        Get<UIButton>()!.Interactable = product != null;
        quantityLabel.Set("Item_Count", [LocSubstring.Number(LotteryEventScriptable.Current.OutOfCurrencyAwardedTokens)]);
        PriceLabel.Set("Value", [product?.GetOverridableMetaData().PriceString ?? "-"]);
    }
}
