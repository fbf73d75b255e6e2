using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Tells a player of the endless mode that there are new levels. When it closes, the hub returns to the main menu.</summary>
public sealed class PNL_NewContentAvailable : UIPanel
{
    public void UI_ShowContent()
    {
        ReportButton("ShowContent");
        Service.Get<EndlessModeService>().SwitchOff();
        UI_ClosePopup_Confirm();
    }

    public void UI_Close()
    {
        ReportButton("Close");
        UI_ClosePopup_Confirm();
    }
}
