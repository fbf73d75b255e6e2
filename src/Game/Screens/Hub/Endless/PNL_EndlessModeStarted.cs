using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Invites the player to the running period, and closes with "Confirm" when they have joined. Without a timer, it is the popup that asks for an
/// update because there are new levels.
/// </summary>
public sealed class PNL_EndlessModeStarted : UIPanel
{
    public TimerDisplay? endlessModetimer;

    static EndlessModeService Endless => Service.Get<EndlessModeService>();

    public async Task UI_StartEndlessMode()
    {
        try
        {
            if (Endless.IsEndlessModeUnlocked) return;
            UIButtonClickedEvent.Fire(this, "EndlessStarted", "Start");
            await Endless.StartEndlessMode();
        }
        catch (Exception error) { FSM_HubWorld.TellFailure(error, "Starting the endless mode").Forget(Name); }
        finally { UI_ClosePopup_Custom(Endless.IsEndlessModeUnlocked ? PopupResult_Confirm : PopupResult_Cancel); }
    }

    [NotPatchable]
    public void UI_Update()
    {
        UIButtonClickedEvent.Fire(this, "UpdateRequired", "Update");
        RedirectToAppStore.Open();
        UI_ClosePopup_Confirm();
    }

    protected override void OnTurnOn() => endlessModetimer?.SetEndTime(Endless.EventEndTime, resetCompleted: true);
}
