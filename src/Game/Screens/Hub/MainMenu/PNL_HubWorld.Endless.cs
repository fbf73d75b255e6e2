using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>The buttons into and out of the endless mode, and the player's place on its leaderboard.</summary>
public sealed partial class PNL_HubWorld
{
    public required SceneObject endlessModeButton, backButtonNotifier;
    public required SceneObject LeaveEndlessModeButton { get; set; }
    public required TimerDisplay eventEndTimer;
    public required UILocLabelTextMesh placementLabel;

    /// <summary>True once the main menu was shown outside the endless mode, where the player sees new levels.</summary>
    bool seenNewLevels;

    /// <summary>Where trophies fly to.</summary>
    public SceneObject TrophyTarget => placementLabel.Object;

    internal static bool IsEndlessModeActive => Endless is { IsEndlessModeActive: true };

    static IEndlessModeService? Endless => Service.TryGet<IEndlessModeService>();

    /// <summary>True when the player hasn't won all ordinary levels, or an update brings more.</summary>
    internal static bool AreLevelsWaiting => ServerService.ServerConfig.endlessModeRequireUpdate
        || PlayerData.CurrentMatch3Level <= Service.Get<GameSpecificMatch3Service>().settings.Match3AssetLoader!.GetCurrentMainTrack()!.LevelCount;

    /// <summary>Leads into the endless mode or, from within it, to its leaderboard.</summary>
    public void UI_EndlessMode()
    {
        if (IsEndlessModeActive) UI_EndlessModeLeaderboard();
        else GoTo(HubStates.EndlessModeStarted, "hub_weddingawards");
    }

    /// <summary>The press of the play button once the player has won every level.</summary>
    public void UI_PlayEndlessMode()
    {
        if (IsEndlessModeActive) UI_PlayMatch3();
        else UI_EndlessMode();
    }

    public void UI_LeaveEndlessMode() => ToggleEndlessMode("weddingawards_back");

    /// <summary>Opens the leaderboard. From the ordinary levels it only leads into the endless mode.</summary>
    public void UI_EndlessModeLeaderboard()
    {
        if (IsEndlessModeActive) GoTo(HubStates.EndlessModeLeaderboard, "weddingawards_leaderboard");
        else ToggleEndlessMode("weddingawards_leaderboard");
    }

    /// <summary>
    /// Shows the result when the period ends. During the hub's popups it does nothing, as the next visit to the main menu shows the result anyway.
    /// </summary>
    public void TimerEndlessEventEnded()
    {
        if (!FSM_HubWorld.IsShowingHubWorldPopups) UI_EndlessModeLeaderboard();
    }

    public void RefreshEndlessModeUI()
    {
        bool isActive = IsEndlessModeActive;
        seenNewLevels |= !isActive;
        LeaveEndlessModeButton.SetActive(isActive);
        backButtonNotifier.SetActive(!seenNewLevels && AreLevelsWaiting);
        // When no levels are waiting, the play button leads into the mode.
        endlessModeButton.SetActive(isActive || (Endless is { IsEndlessModeUnlocked: true } && AreLevelsWaiting));
        if (Endless is not { IsEndlessModeUnlocked: true } endless) return;

        if (endless.LeaderboardPlacement < 0) placementLabel.SetTextDirectly("…");
        else placementLabel.SetNumber(endless.LeaderboardPlacement + 1);
        // An unknown end must not look like one that has passed.
        if (endless.EventEndTime == default) eventEndTimer.SetTextDirectly("…");
        else eventEndTimer.SetEndTime(endless.EventEndTime, resetCompleted: endless.EventEndTime > Service.Get<IServerService>().ServerTimeUTCNow);
    }

    void GoTo(string state, string buttonId)
    {
        if (!FSM_HubWorld.InMainMenu) return;
        ReportButton(buttonId);
        FSM_HubWorld.FSM.ChangeState(state);
    }

    void ToggleEndlessMode(string buttonId)
    {
        if (!FSM_HubWorld.InMainMenu) return;
        ReportButton(buttonId);
        Service.Get<IEndlessModeService>().ToggleEndlessMode();
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}
