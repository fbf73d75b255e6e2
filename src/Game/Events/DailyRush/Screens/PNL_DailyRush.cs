using Lumavale.Screens.Hub;
using Lumavale.Tutorial;

namespace Lumavale.Events;

/// <summary>The daily rush's screen, a tab of the hub: the day's quests and the two leaderboards, or a notice while they are locked or switched off.</summary>
public sealed class PNL_DailyRush : UIPanel_Validated
{
    public enum DailyRushTabType { DailyQuests, WeeklyLeaderboard, MonthlyLeaderboard }

    public sealed class DailyRushTopTabItems
    {
        public DailyRushTabType TabType;
        /// <summary>Lies over the tab's button while the tab is open.</summary>
        public required SceneObject Selected;
        public required UI_DailyRush_Tab TabPanel;
    }

    public List<DailyRushTopTabItems> dailyRushTopTabs = [];
    public required TimerDisplay TimerDisplay { get; set; }
    public required UILocLabelTextMesh weeklyScoreDisplay;
    public required UILocLabelTextMesh UnlockText { get; set; }
    public required SceneObject unlockAtLevel9Display, contentUnlockedContainer, monthlyAvailableTooltip;
    public required FollowTransform tooltipContainer;
    public required Tooltip tooltipFutureQuest;

    static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    /// <summary>Leads the hub to this screen.</summary>
    public static void Open(DailyRushTabType tab)
    {
        FSM_HubWorld.FSM.ChangeState(HubStates.DailyRush);
        var screen = UIPanelService.GetPanel<PNL_DailyRush>(UIPanelIds.DailyRush);
        if (tab == DailyRushTabType.WeeklyLeaderboard) screen.UI_OpenWeeklyLeaderboardTab();
        else screen.OpenTab(tab);
    }

    public void UI_OpenDailyQuestsTab() => OpenTab(DailyRushTabType.DailyQuests);

    public void UI_OpenWeeklyLeaderboardTab()
    {
        OpenTab(DailyRushTabType.WeeklyLeaderboard);
        Service.TryGet<IFTUEService>()?.RunFTUE(FTUESectionId.DailyRush_Weekly, runIfAlreadyCompleted: false, saveCoreDataOnComplete: true).Forget(ToString());
    }

    public void UI_OpenMonthlyLeaderboardTab() => OpenTab(DailyRushTabType.MonthlyLeaderboard);

    public void UI_InfoPopup()
    {
        UIPanelService.Show(UIPanelIds.DailyRushInfoPopup);
        UIButtonClickedEvent.Fire(this, "daily_rush", "info_button", includeEventInformation: true);
    }

    public void OpenTab(DailyRushTabType tabToOpen)
    {
        unlockAtLevel9Display.SetActive(false);
        contentUnlockedContainer.SetActive(true);
        tooltipContainer.Object.SetActive(false);
        EventManager.Fire(this, new DRLBTop3SparkleLoopEndEvent());
        weeklyScoreDisplay.SetNumber(Rush.CurrentLeaderboardStatistic);
        foreach (var tab in dailyRushTopTabs)
        {
            bool isOpen = tab.TabType == tabToOpen;
            tab.Selected.SetActive(isOpen);
            tab.TabPanel.Object.SetActive(isOpen);
            if (!isOpen) continue;
            TimerDisplay.Object.SetActive(tab.TabPanel.EndTime != null);
            if (tab.TabPanel.EndTime is { } end) TimerDisplay.SetEndTime(end);
            tab.TabPanel.SetUpTab();
        }
    }

    public void ShowUnlocksSoonDisplay()
    {
        contentUnlockedContainer.SetActive(false);
        unlockAtLevel9Display.SetActive(true);
        if (RealtimeEventService.Find<DailyRushEventScriptable>() is { IsUnlocked: false } rush)
            UnlockText.Set("DailyRush_Locked", [LocSubstring.Number(rush.DailyRushMinLevel)]);
        else
            UnlockText.Set("DailyRush_Resting");
    }

    /// <summary>Tells why a quest is still sealed.</summary>
    public void ShowToolTip(UI_DailyRush_Quest_NotActive card)
    {
        EventManager.Fire(this, new DRLockJiggleEvent());
        EventManager.Fire(this, new TooltipOpenedEvent());
        tooltipContainer.Object.SetActive(true);
        tooltipContainer.SetupFollowTransform(card.Letter.Object);
        tooltipFutureQuest.Show();
    }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        var bar = UIPanelService.GetPanel<PNL_NavigationBar>(UIPanelIds.HubNavBar);
        bar.SetDailyRushTabHighlight(false);
        bar.SetDailyRushTabNotifier(false);
        monthlyAvailableTooltip.SetActive(false);
        if (RealtimeEventService.Find<DailyRushEventScriptable>() is not { IsUnlocked: true, EventEnabled: true }) ShowUnlocksSoonDisplay();
        else if (Rush.TypedPlayerEventData.SeenMonthlyFTUE || FSM_HubWorld.IsTutorialActive) UI_OpenDailyQuestsTab();
        else IntroduceMonthlyLeaderboard();
    }

    protected override void OnTurnOff()
    {
        base.OnTurnOff();
        foreach (var tab in dailyRushTopTabs) tab.TabPanel.Leave();
        if (Service.TryGet<IFTUEService>() is { ActiveFTUE: FTUESectionId.DailyRush } tutorial) tutorial.CancelFTUE(markAsComplete: true, forceClear: true);
        EventManager.Fire(this, new DRLBTop3SparkleLoopEndEvent());
    }

    void IntroduceMonthlyLeaderboard()
    {
        EventManager.Fire(this, new CompletedFTUEEvent("dailyRushMonthly", FTUESectionIndex: 0, FTUETimeTaken: 0));
        UI_OpenMonthlyLeaderboardTab();
        monthlyAvailableTooltip.SetActive(true);
        Rush.TypedPlayerEventData.SeenMonthlyFTUE = true;
        Rush.SaveEventData();
    }
}
