namespace Lumavale.Screens.Hub;

/// <summary>Blocks a version that may no longer be played. Its only button leads to the game's page in the store.</summary>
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
