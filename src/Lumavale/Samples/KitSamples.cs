using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale.Samples;

static class KitSamples
{
    [Sample("Popup/PopupDefault")]
    static void Message(UIPanel_Popup popup) => popup.SetTitle(new LocID("Error_Title")).SetBodyText(new LocID("SaveProfileDamaged"));

    [Sample("Kit")]
    static void Controls(UIPanel panel)
    {
        panel.Object.FindDeep("Coins")!.GetBelow<UILocLabelBase>(includeInactive: true)!.SetNumber(1250);
        panel.Object.FindDeep("Stars")!.GetBelow<UILocLabelBase>(includeInactive: true)!.SetNumber(7);
        panel.Object.GetBelow<TimerDisplay>(includeInactive: true)!.SetDuration(new TimeSpan(20, 48, 30));
    }

    [Sample("KitOffers")]
    static void Offers(UIPanel panel)
    {
        var items = panel.Object.GetAllBelow<ItemIcon>(includeInactive: true);
        items[0].ShowCoins(250, isGift: true);
        items[1].ShowMinutes(Assets.Load<Picture>("rewards/heart-infinite"), 30);
        items[2].ShowCount(Assets.Load<Picture>("board/hammer"), 2);
        items[3].ShowMinutes(Assets.Load<Picture>("pieces/power-disco-ball"), 120);
        items[4].ShowCoins(12_000);
        items[5].ShowCount(Assets.Load<Picture>("pieces/power-bomb"), 3);

        var prices = panel.Object.GetAllBelow<PriceButton>(includeInactive: true);
        prices[0].SetPrice("$19.99");
        prices[1].SetPrice(1500);
        prices[2].SetPrice(900);
        prices[3].SetPrice(12_500);
        prices[4].SetPrice("$1.99");
        prices[5].SetPrice(2400, canPay: false);
        prices[6].SetFree();
    }
}
