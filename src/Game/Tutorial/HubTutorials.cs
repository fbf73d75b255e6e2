using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Tutorial;

/// <summary>The tutorial's steps of the hub's popup run: lessons on the first three tasks, and lessons before a level that brings something new.</summary>
public static class HubTutorials
{
    static readonly FTUESectionId[] taskSections = [FTUESectionId.TaskList, FTUESectionId.TaskList2, FTUESectionId.TaskList3];

    /// <summary>The level at which a lesson on a task last ran: there is only one for each level that is won.</summary>
    static int lastLevelTaskFTUERanAt;

    static FTUEService Tutorial => FTUEService.Instance;

    static int Level => ServerService.User.CurrentMatch3Level;

    [FSMContructor]
    static void ConstructTutorials(StateMachineConstructor root)
    {
        lastLevelTaskFTUERanAt = 0;
        FSM_HubWorld.AddPopupStep(HubPopupStep.TaskTutorial, _ => AttemptRunTaskFTUE());
        FSM_HubWorld.AddPopupStep(HubPopupStep.PreLevelTutorial, AttemptRunPreGameFTUE);
    }

    static async Task<bool> AttemptRunTaskFTUE()
    {
        if (!Tutorial.FTUEEnabled || Tutorial.HasCompletedFTUE(taskSections[^1]) || Level == lastLevelTaskFTUERanAt) return false;
        if (PNL_HubWorld.GetAffordableTaskCount() == 0) return false;
        lastLevelTaskFTUERanAt = Level;
        // Rewards must land before the lesson darkens the screen.
        while (HubWorldFlyouts.AreUnderWay) await Wait.NextFrame();
        await Tutorial.RunFTUE(taskSections.First(section => !Tutorial.HasCompletedFTUE(section)), runIfAlreadyCompleted: false, saveCoreDataOnComplete: true);
        await Wait.NextFrame(); // the hub takes presses again only in the frame after the lesson
        return true;
    }

    /// <summary>Starts the section without waiting for its end, as it may lead through the main menu again.</summary>
    static bool AttemptRunPreGameFTUE()
    {
        if (Tutorial.GetPreGameFTUE(Level) is { } entry) Tutorial.RunFTUE(entry.FTUE, entry.AlwaysPlay, saveCoreDataOnComplete: true).Forget($"{entry.FTUE}");
        return Tutorial.FTUEActive;
    }
}
