using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>The states and popups of the endless mode: the invitation, the leaderboard with its prize, and the news of ordinary levels.</summary>
public static partial class FSM_HubWorld
{
    const string LastContentSeenKey = "LastContentSeenVersion";

    static EndlessModeService Endless => Service.Get<EndlessModeService>();

    [FSMContructor]
    static void ConstructEndlessMode(StateMachineConstructor root)
    {
        AddAsyncState(HubStates.EndlessModeStarted, State_EndlessModeStart_OnEnter);
        AddAsyncState(HubStates.EndlessModeLeaderboard, State_EndlessModeLeaderboard_OnEnter);
        KeepCoins(CoinsOfUnseenPrize);
        AddPopupStep(HubPopupStep.NewContent, TellOfNewContent);
        AddPopupStep(HubPopupStep.EndlessLeaderboard, _ => OpenEndlessLeaderboard());
    }

    /// <summary>After this, the popup run doesn't offer the prize again until the next start, so that the player can reach the hub.</summary>
    internal static void NoteFailedEndlessClaim() => memory.hasEndlessClaimFailed = true;

    static int CoinsOfUnseenPrize()
    {
        string pack = PNL_EndlessModeRewards.Unseen;
        return pack == "" ? 0 : PNL_EndlessModeRewards.GetRewardItemsInfo(pack).GetValueOrDefault(PNL_Currency.Coins);
    }

    static bool TellOfNewContent()
    {
        string version = $"{CurrentBundleVersion.Version}";
        if (Endless.StartedInEndlessModeFlag && !memory.hasAutoShownContentPopup && IsContentNew())
        {
            memory.hasAutoShownContentPopup = true;
            OpenPopup(UIPanelIds.NewContentAvailable);
            ((PNL_HubWorld)MainMenuPanel).TriggerNewLevelsAvailable();
            return true;
        }
        // A player who is still in the mode knows this version's levels by now.
        if (Endless.IsEndlessModeActive) Preferences.Set(LastContentSeenKey, version);
        return false;

        bool IsContentNew() =>
            ServerService.ServerConfig.endlessModeRequireUpdate || (Preferences.GetString(LastContentSeenKey) != version && PNL_HubWorld.AreLevelsWaiting);
    }

    static async Task<bool> OpenEndlessLeaderboard()
    {
        string pack = PNL_EndlessModeRewards.Unseen;
        if (pack != "")
        {
            await PNL_EndlessModeRewards.Present(pack);
            while (HubWorldFlyouts.AreUnderWay) await Wait.NextFrame();
        }
        if (!Endless.IsEndlessModeUnlocked) return false;
        bool isDue = Endless.CanClaim ? !memory.hasEndlessClaimFailed : ArePlacesNews();
        if (!isDue) return false;
        Endless.ShowLeaderboardFlag = false;
        FSM.ChangeState(HubStates.EndlessModeLeaderboard);
        return true;

        static bool ArePlacesNews() => Endless.ShowLeaderboardFlag || (Endless.LeaderboardPlacement >= 0 && PNL_EndlessModeLeaderboard.ShouldAutoOpen());
    }

    static async Task State_EndlessModeStart_OnEnter()
    {
        var entering = Wait.Frames(2).AsTask(); // a state that changes during its own entry would never be announced
        if (Endless.IsEndlessModeUnlocked) Endless.ToggleEndlessMode();
        else if (ServerService.ServerConfig.endlessModeRequireUpdate) await uiPanelService.GetPanel(UIPanelIds.EndlessContentUpdate).ShowPopupAsync();
        else await InviteToEndlessMode();
        await entering;
        FSM.ChangeState(HubStates.MainMenu);
    }

    static async Task InviteToEndlessMode()
    {
        if (!IsRunning()) await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, Endless.TryRefreshLeaderboard());
        if (!IsRunning()) await AsyncCall.ShowErrorPopup(new LocID("Endless_NoEvent"));
        else if (await uiPanelService.GetPanel(UIPanelIds.EndlessModeStarted).ShowPopupAsync() != UIPanel.PopupResult_Cancel) Endless.ToggleEndlessMode();

        static bool IsRunning() => Endless.EventEndTime > ServerService.Server.ServerTimeUTCNow;
    }

    static async Task State_EndlessModeLeaderboard_OnEnter()
    {
        if (!Endless.CanClaim) await ShowRunningLeaderboard();
        else
        {
            // Rivals may have scored since the places were last read.
            var finalPlaces = Endless.TryRefreshLeaderboard();
            await uiPanelService.GetPanel(UIPanelIds.EndlessEventOver).ShowPopupAsync();
            UIButtonClickedEvent.Fire(FSM, "EndlessEventOver", "Continue");
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, finalPlaces);
            uiPanelService.Show(UIPanelIds.EndlessModeLeaderboardClaim);
        }
        if (!InMainMenu) uiPanelService.Hide(UIPanelIds.Currency); // after a failure the player is back in the menu, which needs the bar
    }

    /// <summary>
    /// Shows the leaderboard while the period is running. If the player's place is still unknown, for want of a connection, it is asked for once
    /// more.
    /// </summary>
    static async Task ShowRunningLeaderboard()
    {
        if (Endless.LeaderboardPlacement < 0) await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, Endless.TryRefreshLeaderboard());
        if (Endless.LeaderboardPlacement >= 0) uiPanelService.Show(UIPanelIds.EndlessModeLeaderboard);
        else
        {
            await AsyncCall.ShowErrorPopup(new LocID("Error_Connection"));
            FSM.ChangeState(HubStates.MainMenu);
        }
    }

    partial class Memory
    {
        public bool hasAutoShownContentPopup, hasEndlessClaimFailed;
    }
}
