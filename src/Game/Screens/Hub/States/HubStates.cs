namespace Lumavale.Screens.Hub;

/// <summary>The names of the states of <see cref="FSM_HubWorld"/>. Most timed events name their own.</summary>
public static class HubStates
{
    public const string MainMenu = nameof(MainMenu);
    public const string Settings = nameof(Settings);
    public const string DailyRush = nameof(DailyRush);
    public const string VenueList = nameof(VenueList);
    public const string Store = nameof(Store);
    public const string Mailbox = nameof(Mailbox);
    public const string OutOfLives = nameof(OutOfLives);
    public const string SwitchUserAccount = nameof(SwitchUserAccount);
    public const string TaskList = nameof(TaskList);
    public const string PlaceTaskDecoration = nameof(PlaceTaskDecoration);
    public const string OutOfLevels = nameof(OutOfLevels);
    public const string PlaceAllWeddingDecorations = nameof(PlaceAllWeddingDecorations);
    public const string Narrative = nameof(Narrative);
    public const string TaskGiftPanel = nameof(TaskGiftPanel);
    public const string ShortGoalsGift = nameof(ShortGoalsGift);
    public const string DailyRushGift = nameof(DailyRushGift);
    public const string HubPopup = nameof(HubPopup);
    public const string HubWorldPregame = nameof(HubWorldPregame);
    public const string WeddingComplete = nameof(WeddingComplete);
    public const string NewCoupleStory = nameof(NewCoupleStory);
    public const string MeetGuide = nameof(MeetGuide);
    public const string RateUs = nameof(RateUs);
    public const string EndlessModeStarted = nameof(EndlessModeStarted);
    public const string EndlessModeLeaderboard = nameof(EndlessModeLeaderboard);
    public const string WeddingView = nameof(WeddingView);
    public const string NotEnoughStars = nameof(NotEnoughStars);
    public const string EndlessOffer = nameof(EndlessOffer);
    public const string SurveyOffer = nameof(SurveyOffer);
    public const string SurveyReward = nameof(SurveyReward);
}
