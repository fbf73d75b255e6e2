namespace Lumavale.Screens.Hub;

/// <summary>This version may not be played any more. The only way on is the game's page in the store.</summary>
public sealed class PNL_UpdateRequiredPopup : UIPanel_Validated
{
    const string ScreenType = "update_required";

    [NotPatchable]
    public void UI_ForceUpdateVersion()
    {
        ReportButton("force_update_pressed", ScreenType);
        RedirectToAppStore.Open();
    }

    protected override void OnShowCalled() => ReportButton("Open", ScreenType);
}
