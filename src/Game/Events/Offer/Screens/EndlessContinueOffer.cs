using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>Leads from a level without moves to the offer, whose gifts may pay for going on.</summary>
public sealed class EndlessContinueOffer : ContinueOffer
{
    public required UIImage Icon { get; set; }

    public override bool TryShow()
    {
        if (EndlessOfferScriptable.Current is not { IsOnOffer: true, IsTimeUp: false }) return false;
        Icon.Picture = OfferLook.Current.Button;
        return true;
    }

    public void UI_OpenEndlessOffer() => Service.Get<UIPanelService>().Show(UIPanelIds.EndlessOfferPanel);

    protected override void OnEnable() => EventManager.Listen<EndlessOfferClosedEvent>(OnEndlessOfferClosed);

    protected override void OnDisable() => EventManager.RemoveListener<EndlessOfferClosedEvent>(OnEndlessOfferClosed);

    void OnEndlessOfferClosed(object sender, EndlessOfferClosedEvent closed)
    {
        if (closed.AcceptedClaims) Object.GetAbove<PNL_EORLose>()!.UpdateStoreBundlePacks();
    }
}
