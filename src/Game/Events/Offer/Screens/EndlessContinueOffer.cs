using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>Leads from a level without moves to the offer, whose gifts may pay for going on.</summary>
public sealed class EndlessContinueOffer : ContinueOffer
{
    public required UIImage Icon { get; set; }

    public override bool TryShow()
    {
        if (EndlessOfferScriptable.Current is not { IsOnOffer: true }) return false;
        Icon.Picture = OfferLook.Current.Button;
        return true;
    }

    public async Task UI_OpenEndlessOffer()
    {
        await Service.Get<UIPanelService>().Show(UIPanelIds.EndlessOfferPanel).WaitClosed();
        if (Object.Exists()) Object.GetAbove<PNL_EORLose>()?.UpdateStoreBundlePacks();
    }
}
