using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>The couple on their wedding day. A tap leads on to the whole wedding in its venue.</summary>
public sealed class PNL_WeddingComplete : UIPanel
{
    bool tapToContinueClicked;

    public required EnvironmentAssetLoader coupleImage;
    public required UILocLabelTextMesh CoupleNames { get; set; }

    static EnvironmentScene? Venue => Service.Get<TaskService>().GetCurrentWeddingEnvironment();

    /// <summary>Loads the couple's picture. May be called ahead, so that it is there when the panel opens. If it can't be loaded, the panel goes without.</summary>
    public async Task LoadCoupleImage()
    {
        try
        {
            coupleImage.asset = Venue!.CoupleImageRef;
            await coupleImage.LoadAsset();
        }
        catch (Exception error) { EngineLog.Exception(error, "Loading the couple's picture"); }
    }

    public void UI_TapToContinue()
    {
        if (tapToContinueClicked) return;
        tapToContinueClicked = true;
        Service.Get<AvatarAssetLoader>().SetNewWedddingEvent(); // unlocks avatars
        FSM_HubWorld.FSM.ChangeState(HubStates.PlaceAllWeddingDecorations);
    }

    protected override void OnShowCalled()
    {
        tapToContinueClicked = false;
        LoadCoupleImage().Forget(Name);
        CoupleNames.Set(PNL_Narrative.CoupleNames(Venue?.CoupleMeetNarrative) ?? new LocID());
        EventManager.Fire(this, new WeddingCompleteEvent());
    }

    protected override void OnHidden() => coupleImage.ReleaseAsset();
}
