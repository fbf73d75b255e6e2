/*
 * Gives code fixed names for the ids under which UIPanelService registers, shows, hides and queues
 * panels. Each field turns a string into a PanelID. All but two take the text from nameof, so the
 * field's name is the id, and renaming the field changes the id with it. InteractionBlockerPanel
 * and DailyRushInfoPopup are written out instead, as "InteractionBlocker" and "DailyRushInfo", and
 * keep their text under a rename. A field alone makes no panel: the service knows an id only after
 * Register has met a UIPanelReference with that panelID in the settings.
 */
namespace Lumavale.UI;

/// <summary>
/// The ids of the screens. An id is the path of the panel's template below a content folder "panels". Some ids are only reserved: nothing opens them, and they
/// have no template.
/// </summary>
public static class UIPanelIds
{
    // General and shell
    public static readonly PanelID Loading = nameof(Loading);
    /// <summary>
    /// The string is converted to a PanelID when the class is initialised, so this is a read-only
    /// field and no constant: it can't be a case label, an attribute argument or the default of a
    /// parameter.
    /// </summary>
    public static readonly PanelID Error = nameof(Error);
    public static readonly PanelID AdUnavailable = nameof(AdUnavailable);
    public static readonly PanelID StartScreen = nameof(StartScreen);
    public static readonly PanelID UnobtrusiveLoadingIcon = nameof(UnobtrusiveLoadingIcon);
    public static readonly PanelID PurchaseBlocker = nameof(PurchaseBlocker);
    public static readonly PanelID PurchaseComplete = nameof(PurchaseComplete);
    public static readonly PanelID PurchaseCanceled = nameof(PurchaseCanceled);
    public static readonly PanelID Settings = nameof(Settings);
    public static readonly PanelID HowToPlay = nameof(HowToPlay);
    public static readonly PanelID OutOfLevels = nameof(OutOfLevels);
    public static readonly PanelID DeleteAccount = nameof(DeleteAccount);
    public static readonly PanelID Credits = nameof(Credits);
    public static readonly PanelID Languages = nameof(Languages);
    public static readonly PanelID Leaderboard = nameof(Leaderboard);
    public static readonly PanelID VenueList = nameof(VenueList);
    public static readonly PanelID Store = nameof(Store);
    /// <summary>
    /// The word Popup in an id decides nothing. UIPanelService.GetPopup tests the class of the
    /// panel and throws when it isn't a UIPanel_Popup, while ShowPopup takes any id and queues it.
    /// </summary>
    public static readonly PanelID StorePopup = nameof(StorePopup);
    public static readonly PanelID Help = nameof(Help);
    public static readonly PanelID ConsentPopup = nameof(ConsentPopup);
    public static readonly PanelID Splash = nameof(Splash);
    public static readonly PanelID Currency = nameof(Currency);
    public static readonly PanelID Mailbox = nameof(Mailbox);
    public static readonly PanelID ProfileEditor = nameof(ProfileEditor);

    // Hub, weddings and narrative
    public static readonly PanelID HubWorld = nameof(HubWorld);
    public static readonly PanelID HubNavBar = nameof(HubNavBar);
    public static readonly PanelID GiftBox = nameof(GiftBox);
    public static readonly PanelID TaskList = nameof(TaskList);
    public static readonly PanelID Narrative = nameof(Narrative);
    public static readonly PanelID WeddingComplete = nameof(WeddingComplete);
    public static readonly PanelID TapToSkip = nameof(TapToSkip);
    public static readonly PanelID MeetGuide = nameof(MeetGuide);
    public static readonly PanelID NewCouple = nameof(NewCouple);
    public static readonly PanelID NewCoupleStory = nameof(NewCoupleStory);
    public static readonly PanelID WeddingView = nameof(WeddingView);
    public static readonly PanelID GameOpenedViaPushNotification = nameof(GameOpenedViaPushNotification);
    public static readonly PanelID Rewards = nameof(Rewards);

    // Tutorial and transitions
    public static readonly PanelID FTUEDarkenator = nameof(FTUEDarkenator);
    public static readonly PanelID FTUEDialogue = nameof(FTUEDialogue);
    public static readonly PanelID SceneTransitionOverlay = nameof(SceneTransitionOverlay);
    public static readonly PanelID RapidSceneTransitionEffect = nameof(RapidSceneTransitionEffect);

    // Prompts and updates
    public static readonly PanelID RateUs = nameof(RateUs);
    public static readonly PanelID RateUsFeedback = nameof(RateUsFeedback);
    /// <summary>
    /// The ending "Panel" belongs to this id, because nameof repeats the whole field name.
    /// InteractionBlockerPanel differs: its id lacks the ending.
    /// </summary>
    public static readonly PanelID RewardFlyoutPanel = nameof(RewardFlyoutPanel);
    public static readonly PanelID UpdateRequiredPopup = nameof(UpdateRequiredPopup);
    public static readonly PanelID NewContentAvailable = nameof(NewContentAvailable);

    // Endless mode
    public static readonly PanelID EndlessModeStarted = nameof(EndlessModeStarted);
    public static readonly PanelID EndlessModeLeaderboard = nameof(EndlessModeLeaderboard);
    public static readonly PanelID EndlessModeLeaderboardClaim = nameof(EndlessModeLeaderboardClaim);
    public static readonly PanelID EndlessModeInfo = nameof(EndlessModeInfo);
    public static readonly PanelID EndlessModeRewards = nameof(EndlessModeRewards);
    public static readonly PanelID EndlessContentUpdate = nameof(EndlessContentUpdate);
    public static readonly PanelID EndlessEventOver = nameof(EndlessEventOver);
    /// <summary>
    /// The id doesn't put a panel behind others. A panel with its own canvas is ordered by the
    /// sortingOrder of its reference; on a shared canvas its place among the siblings counts, and
    /// Raise moves a panel to the top there.
    /// </summary>
    public static readonly PanelID EndlessBackground = nameof(EndlessBackground);

    // Behind the level screens
    public static readonly PanelID Match3BackgroundOverlay = nameof(Match3BackgroundOverlay);

    // Cascade event
    public static readonly PanelID CascadeEventStartedAirplane = nameof(CascadeEventStartedAirplane);
    /// <summary>
    /// The two variants need separate ids to exist side by side, since the service keeps one
    /// reference and one panel for an id. It doesn't link them either: the caller picks the variant
    /// by picking the field.
    /// </summary>
    public static readonly PanelID CascadeEventStartedDiamond = nameof(CascadeEventStartedDiamond);
    public static readonly PanelID CascadeEventRewardListAirplane = nameof(CascadeEventRewardListAirplane);
    public static readonly PanelID CascadeEventRewardListDiamond = nameof(CascadeEventRewardListDiamond);
    public static readonly PanelID CascadeSingleReward = nameof(CascadeSingleReward);
    public static readonly PanelID CascadeMultipleReward = nameof(CascadeMultipleReward);
    public static readonly PanelID CascadeGiftBox = nameof(CascadeGiftBox);

    // Party quest
    public static readonly PanelID PartyQuestPromo = nameof(PartyQuestPromo);
    public static readonly PanelID PartyQuestStartPopup = nameof(PartyQuestStartPopup);
    public static readonly PanelID PartyQuestContest = nameof(PartyQuestContest);
    public static readonly PanelID PartyQuestRewardPopup = nameof(PartyQuestRewardPopup);
    public static readonly PanelID PartyQuestContinuePopup = nameof(PartyQuestContinuePopup);
    public static readonly PanelID PartyQuestQuitPopup = nameof(PartyQuestQuitPopup);
    public static readonly PanelID PartyQuestBackground = nameof(PartyQuestBackground);

    // Lottery event
    public static readonly PanelID LotteryEventPromo = nameof(LotteryEventPromo);
    public static readonly PanelID LotteryEventMain = nameof(LotteryEventMain);
    public static readonly PanelID LotteryEventInfo = nameof(LotteryEventInfo);
    public static readonly PanelID LotteryEventEnded = nameof(LotteryEventEnded);
    /// <summary>
    /// The underscore is part of the id and so of the template's path. Renaming the field to match
    /// its neighbours would make the id point to another template.
    /// </summary>
    public static readonly PanelID LotteryEventRewardClaim_Word = nameof(LotteryEventRewardClaim_Word);
    public static readonly PanelID LotteryEventRewardClaim_IconSet = nameof(LotteryEventRewardClaim_IconSet);
    public static readonly PanelID LotteryEventOutOfCurrency = nameof(LotteryEventOutOfCurrency);
    public static readonly PanelID LotteryEventLastChance = nameof(LotteryEventLastChance);
    public static readonly PanelID LotteryEventBackground = nameof(LotteryEventBackground);
    public static readonly PanelID LotteryEventEOR = nameof(LotteryEventEOR);

    // Shared overlays and debug
    public static readonly PanelID InteractionBlockerPanel = "InteractionBlocker";
    public static readonly PanelID GiftBoxShortGoals = nameof(GiftBoxShortGoals);
    /// <summary>
    /// For an id that has no reference in the settings, Show, Hide and GetPanel throw "Could not
    /// find any panel with id". PanelIsLoaded just answers false, and TransitionMultiple skips such
    /// an id in its list of panels to hide.
    /// </summary>
    public static readonly PanelID LatePrize = nameof(LatePrize);
    public static readonly PanelID WinStreakUnlocked = nameof(WinStreakUnlocked);
    public static readonly PanelID DynamicDifficultyDebug = nameof(DynamicDifficultyDebug);

    // Daily rush
    public static readonly PanelID DailyRush = nameof(DailyRush);
    /// <summary>
    /// A shared beginning such as "DailyRush" groups nothing. Calls for several panels, such as
    /// Show or Hide with a PanelTag, go by the tags of each reference, which Register collects in
    /// panelTagLookup.
    /// </summary>
    public static readonly PanelID DailyRushMainMenu = nameof(DailyRushMainMenu);
    public static readonly PanelID DailyRushGiftbox = nameof(DailyRushGiftbox);
    /// <summary>
    /// Written out because the id is shorter than the field's name: nameof would give
    /// "DailyRushInfoPopup", which is a different id and a different template path.
    /// </summary>
    public static readonly PanelID DailyRushInfoPopup = "DailyRushInfo";
    public static readonly PanelID DailyRushLeaderboardReward = nameof(DailyRushLeaderboardReward);
    public static readonly PanelID DailyRushLeaderboard1stPlaceReward = nameof(DailyRushLeaderboard1stPlaceReward);
    public static readonly PanelID DailyRushMonthlyLeaderboardReward = nameof(DailyRushMonthlyLeaderboardReward);

    // Offers, race, one-against-one and survey
    public static readonly PanelID EndlessOfferPanel = nameof(EndlessOfferPanel);
    public static readonly PanelID RaceEventMain = nameof(RaceEventMain);
    public static readonly PanelID RaceEventPromo = nameof(RaceEventPromo);
    public static readonly PanelID RaceEventInfo = nameof(RaceEventInfo);
    public static readonly PanelID RaceEventGiftbox = nameof(RaceEventGiftbox);
    public static readonly PanelID RaceEventFTUE = nameof(RaceEventFTUE);
    public static readonly PanelID VersusEventMain = nameof(VersusEventMain);
    public static readonly PanelID VersusEventPromo = nameof(VersusEventPromo);
    public static readonly PanelID VersusEventInfo = nameof(VersusEventInfo);
    /// <summary>
    /// Spelled "Giftbox", as in the daily rush and race ids, but "GiftBox" in GiftBox,
    /// CascadeGiftBox and GiftBoxShortGoals. The id takes over the spelling of the field, so making
    /// them uniform changes ids.
    /// </summary>
    public static readonly PanelID VersusEventGiftbox = nameof(VersusEventGiftbox);
    public static readonly PanelID VersusEventFTUE = nameof(VersusEventFTUE);
    public static readonly PanelID VersusEventEOR = nameof(VersusEventEOR);
    public static readonly PanelID SurveyOffer = nameof(SurveyOffer);
    /// <summary>
    /// A new id needs a text that no other field has, a template at the path which that text gives,
    /// and a reference in the PanelTemplates of the settings. The order of the fields has no
    /// effect.
    /// </summary>
    public static readonly PanelID SurveyReward = nameof(SurveyReward);
}
