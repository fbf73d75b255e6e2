using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Announces a new couple. A tap brings their venue and their introduction.</summary>
public sealed class PNL_NewCouple : UIPanel
{
    bool hasTappedToContinue;

    public async Task UI_TapToContinue()
    {
        if (hasTappedToContinue) return;
        hasTappedToContinue = true;
        var venues = Service.Get<EnvironmentService>();
        venues.ClearAllEnvironments();
        await venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
        UI_ClosePopup_Confirm();
        await WeddingStory.Tell(Service.Get<TaskService>().GetCurrentWeddingEnvironment()?.CoupleMeetNarrative, showBackground: true);
        if (ServerService.User.CurrentWeddingId == 0) FSM_Match3.StartLevel();
    }

    protected override void OnShown() => hasTappedToContinue = false;
}
