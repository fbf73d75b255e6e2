namespace Lumavale.Screens.Hub;

/// <summary>
/// What the hub looks for on each visit to the main menu, in this order. The feature behind a step brings its code, with
/// <see cref="FSM_HubWorld.AddPopupStep(HubPopupStep, Func{HubPopupRun, Task{bool}})"/>.
/// </summary>
public enum HubPopupStep
{
    /// <summary>A level of the party quest ends on its lake.</summary>
    PartyQuestResult,
    /// <summary>Nothing is shown while a task or a wedding is being celebrated.</summary>
    TaskFlow,
    /// <summary>The gift for opening the game from a notification.</summary>
    NotificationReward,
    RequiredUpdate,
    /// <summary>New levels for a player of the endless mode.</summary>
    NewContent,
    /// <summary>The star or the trophies of the last level land first.</summary>
    RewardFlyouts,
    /// <summary>However a level has ended, the counters follow the player's record again.</summary>
    Counters,
    OutOfLives,
    EndlessLeaderboard,
    /// <summary>Notes <see cref="HubPopupRun.NewCascadeEvent"/> before any event is refreshed.</summary>
    NoteCascadeEvent,
    /// <summary>The lottery's invitation to those who know it; waits until the lottery is closed.</summary>
    ReturningLotteryPromo,
    /// <summary>Claims what the events owe, and refreshes them.</summary>
    LiveEvents,
    /// <summary>The refresh may have found that a party quest's time was up.</summary>
    PartyQuestTimeOut,
    /// <summary>Leaves the screen to a running tutorial; else a moment passes.</summary>
    Pause,
    TaskTutorial,
    /// <summary>Waits until the cascade's rewards are closed.</summary>
    CascadeRewards,
    /// <summary>Points and tokens fly to the buttons of their events.</summary>
    ButtonPointGains,
    DailyRush,
    EndlessOffer,
    LateLiveEvents,
    FirstLotteryPromo,
    LotteryBoard,
    PartyQuestPromo,
    Survey,
    BoosterUnlocked,
    /// <summary>Leads into a level that brings something new.</summary>
    PreLevelTutorial,
    /// <summary>A visit that has unlocked power-ups asks for no review.</summary>
    UnlockedPowerups,
    ReviewPrompt,
}
