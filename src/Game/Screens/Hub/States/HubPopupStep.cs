namespace Lumavale.Screens.Hub;

/// <summary>
/// The steps of the popup run on each visit to the main menu, in this order. The feature behind a step sets its code with
/// <see cref="FSM_HubWorld.AddPopupStep(HubPopupStep, Func{HubPopupRun, Task{bool}})"/>.
/// </summary>
public enum HubPopupStep
{
    /// <summary>Shows on the party quest's lake how its level has ended.</summary>
    PartyQuestResult,
    /// <summary>Ends a task's celebration that was broken off by an error.</summary>
    TaskFlow,
    /// <summary>The gift for opening the game from a notification.</summary>
    NotificationReward,
    RequiredUpdate,
    /// <summary>Tells a player of the endless mode about new levels.</summary>
    NewContent,
    /// <summary>Waits until the star or the trophies of the last level have landed.</summary>
    RewardFlyouts,
    /// <summary>Lets the counters follow the player's record again after a level.</summary>
    Counters,
    OutOfLives,
    EndlessLeaderboard,
    /// <summary>Sets <see cref="HubPopupRun.NewCascadeEvent"/> before any event is refreshed.</summary>
    NoteCascadeEvent,
    /// <summary>Invites players who know the lottery, and waits until they have left it.</summary>
    ReturningLotteryPromo,
    /// <summary>Claims the prizes of the timed events, and refreshes the events.</summary>
    LiveEvents,
    /// <summary>Shows the end of a party quest when the refresh has found that its time is up.</summary>
    PartyQuestTimeOut,
    /// <summary>Waits a moment. Ends the run if a tutorial is running.</summary>
    Pause,
    TaskTutorial,
    /// <summary>Waits until the cascade's rewards are closed.</summary>
    CascadeRewards,
    /// <summary>Flies points and tokens to the buttons of their events.</summary>
    ButtonPointGains,
    DailyRush,
    EndlessOffer,
    /// <summary>Gives the timed events another turn, now that points and rewards have been shown.</summary>
    LateLiveEvents,
    FirstLotteryPromo,
    LotteryBoard,
    PartyQuestPromo,
    Survey,
    BoosterUnlocked,
    /// <summary>Runs the tutorial before a level that brings something new.</summary>
    PreLevelTutorial,
    /// <summary>Ends the run after a level that has unlocked power-ups, so that no review is asked for.</summary>
    UnlockedPowerups,
    ReviewPrompt,
}
