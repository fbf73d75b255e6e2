using System.Numerics;
using Lumavale.LevelFlow;
using Lumavale.Outside.Embedded;
using Lumavale.Screens.Hub;
using static Lumavale.Tutorial.FTUESectionId;

namespace Lumavale.Tutorial;

/// <summary>A player who lacks one section, comes to where it is given, and does nothing but what the screen shows.</summary>
public abstract class TutorialTest : LevelFlowTest
{
    protected static readonly Vector2 Narrow = new(360, 840), Wide = new(960, 540);

    /// <summary>The sections that screens start, and a level at which they do.</summary>
    static readonly Dictionary<FTUESectionId, int> screenSections = new()
    {
        [TaskList] = 2,
        [TaskList2] = 3,
        [TaskList3] = 4,
        [DailyRush] = 9,
        [DailyRush_Weekly] = 9,
        [WinStreak_NewPlayers] = 32,
        [WinStreak_OldPlayers] = 33,
    };

    protected static FTUEService Tutorial => FTUEService.Instance;

    protected static FTUEHand Hand => PNL_FTUEDarkenator.Instance.HandFTUE;

    static FTUEService Tables => Assets.Load<SceneObject>("tutorial/service").Get<FTUEService>()!;

    protected static void Resize(Vector2 window) => Display.OpenMemory((int)window.X, (int)window.Y);

    protected static void StartWithout(FTUESectionId section)
    {
        int level = Array.Find([.. Tables.levelFTUE, .. Tables.preGameLevelFTUE], entry => entry.FTUE == section)?.Level ?? screenSections[section];
        FTUESectionId[] lacking = section switch
        {
            TaskList or TaskList2 => [section, TaskList3], // whoever has done the third gets neither
            WinStreak_NewPlayers or WinStreak_OldPlayers => [WinStreak_NewPlayers, WinStreak_OldPlayers], // each player gets only one of them
            _ => [section],
        };
        if (section is DailyRush or DailyRush_Weekly) RunOnly<Events.DailyRushEventScriptable>();
        Start(level, prepare: player =>
        {
            player.Core.CompletedFTUEs = string.Concat(FTUEService.AllCompleted.Select((mark, index) => lacking.Contains((FTUESectionId)index) ? '0' : mark));
            player.Inventory.Give("powerup_rocket", 3);
            foreach (string booster in CoreRecord.FlaggedBoosters) player.Core.Unlock(booster);
        });
    }

    /// <summary>Goes where the section is given. What the hub has to say on the way is not under test.</summary>
    protected static void GoTo(FTUESectionId section)
    {
        bool isOnBoard = Array.Exists(Tables.levelFTUE, entry => entry.FTUE == section);
        if (isOnBoard && Player.CurrentMatch3Level == 1) GameFSM.FSM.ChangeState("HubWorld"); // past a new player's start screen
        StepUntil(() => FSM_HubWorld.InMainMenu);
        if (isOnBoard) FSM_Match3.StartLevel();
        else if (section is WinStreak_NewPlayers or WinStreak_OldPlayers) FSM_HubWorld.FSM.ChangeState(HubStates.HubWorldPregame);
        else if (section is DailyRush_Weekly || (section is not DailyRush && Player.CurrentMatch3Level >= screenSections[DailyRush])) StepUntilIdle();
        Tutorial.ToggleFTUEEnabled(true);

        if (section is DailyRush_Weekly)
        {
            Touch(UIPanelIds.HubNavBar, "Daily");
            StepUntilOpen(UIPanelIds.DailyRush);
            Touch(UIPanelIds.DailyRush, "Week");
        }
        else if (section is WinStreak_NewPlayers or WinStreak_OldPlayers) FSM_Match3.OpenPregame();
        else if (!isOnBoard && !FSM_HubWorld.IsShowingHubWorldPopups) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }

    /// <summary>Until no section runs. A step that only waits gets no touch; a card or a gift is tapped away.</summary>
    protected static void FollowTheHand(Action? beforeEachTouch = null)
    {
        for (int rounds = 0; Tutorial.FTUEActive; rounds++)
        {
            Assert.True(rounds < 40, $"{Tutorial.ActiveFTUE} stands still at {Tutorial.ActiveStep}");
            Step(40);
            beforeEachTouch?.Invoke();
            if (Hand.Shown != FTUEHand.Gesture.None) Swipe(Hand.Object.Position, Hand.Way);
            else if (Tutorial.ActiveStep is WaitTap_FTUEStep or ShowObstacleUnlockedPanelFTUEStep or SetHubState_FTUEStep) Swipe(Camera.Main!.View.Center, default);
        }
    }
}
