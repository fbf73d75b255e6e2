using Lumavale.LevelFlow;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Tilda, the guide, greets a new player. A tap brings the first couple, and then the first level.</summary>
public sealed class PNL_MeetGuide : UIPanel
{
    protected override void OnTurnOn() =>
        UIPanelService.ReadAhead(UIPanelTags.Welcome, static () => FSM_HubWorld.FSM.IsInState(HubStates.MeetGuide)).Forget(nameof(UIPanelService.ReadAhead));

    public async Task UI_TapToContinue()
    {
        var venue = Service.Get<TaskService>().GetCurrentWeddingEnvironment()
            ?? throw new InvalidOperationException("Has not finished loading environment and tried to invoke the new couple narrative.");
        ReportButton("Continue", "FTUE");
        await WeddingStory.Tell(venue.CoupleMeetNarrative, showBackground: true, StartLevel);
        if (!FSM_Match3.InMatch3) await StartLevel(); // without a dialogue, Tell doesn't call it
    }

    static Task StartLevel()
    {
        FSM_Match3.StartLevel();
        return PNL_SceneTransitionEffect.WaitCovered();
    }
}
