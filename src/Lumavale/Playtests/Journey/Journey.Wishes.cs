using Lumavale.Backend;
using Lumavale.Events;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;

namespace Lumavale.Playtests;

// What the player wants to press. Of all buttons that can be pressed, the one with the first wish counts. A button without a wish is pressed only when the
// hub offers no other.
public sealed partial class Journey
{
    /// <summary>Coins: the price of the dearest continue, the price of all lives, and the balance from which on the player buys boosters.</summary>
    const int ContinuePrice = 2400, LivesPrice = 900, Plenty = 15_000;

    Wish[] Wishes => field ??=
    [
        // Gifts
        new("*:UI_Claim* *:UI_TapToOpen *:UI_TapToClaim *:UI_TapToContinue *:UI_ProgressFTUE"),
        new("PrivacyOptions:UI_AllowAll StartScreen:UI_PlayGame NewCoupleStory:UI_IWIllHelpYou Narrative:Narrative"),

        // A level
        new("Match3/Play:UI_PressBoosterButton Match3/Retry:UI_PressBoosterButton", button => WantsPowerUp && HasPowerUp(button), Times: 1),
        new("Match3/Play:UI_StartLevel", _ => WantsToPlay),
        new("Match3/Retry:UI_Retry"),
        new("Match3/OutOfMoves:UI_Continue_Ad", _ => !IsTired),
        new("Match3/OutOfMoves:UI_Continue", _ => IsNearlyWon && Coins >= ContinuePrice, Times: 2),
        new("Match3/MainPanel:UI_ToggleBooster", button => WantsBooster && (HasBooster(button) || Coins >= Plenty), Times: 1),
        new("Match3/BoosterPurchase:UI_PurchaseButtonClicked", _ => Coins >= Plenty, Times: 1),
        new("Match3/*:UI_TapToSkip", _ => Level % 2 == 0),

        // Without lives: in turn, the player waits, pays, and watches an advert
        new("Currency:UI_HeartsButtonClicked", _ => IsIdle && WantsToPlay && !Lives.HasLives, Times: 1),
        new("Match3/OutOfLives:UI_WatchAd_ExtraLife", _ => timesWithoutLives % 3 == 0, Times: 1),
        new("Match3/OutOfLives:BuyLives5", _ => Coins >= LivesPrice && timesWithoutLives % 3 == 2),
        new("Advert:UI_ClosePopup_Confirm"),

        // The store
        new("HubNavBar:UI_ShopNav", _ => IsIdle && WantsToBuy),
        new("Store:UI_Buy", _ => WantsToBuy, Times: 1),
        new("AppStoreSheet:UI_Buy"),

        // The weddings
        new("HubWorld:UI_NewCouplesButtonPressed"),
        new("HubWorld:UI_TaskButtonPressed", _ => PNL_HubWorld.GetAffordableTaskCount() > 0),
        new("TaskList:UI_TryDoTask", button => button.Object.GetAbove<UI_TaskCard>()!.CanBeBought),
        new("HubNavBar:UI_VenueNav", _ => IsIdle && LooksBack, Times: 1),
        new("VenueList:UI_ViewWedding", _ => LooksBack, Seconds: 4),

        // The events
        new("HubWorld:*", button => IsIdle && LooksAround && button.Object.GetAbove<IHubWidget>() != null, Times: 1),
        new("HubNavBar:UI_DailyRushNav", _ => IsIdle && LooksAround, Times: 1),
        new("DailyRush:UI_Open*LeaderboardTab", Times: 1),
        new("LotteryEventMain:UI_TryPurchaseTile", _ => LotteryEventScriptable.Current.TypedPlayerEventData.LotteryEventTokens > 0),
        new("EndlessOfferPanel:UI_Press", button => button.Object.GetAbove<UI_EndlessOfferCard>()!.UnlockedItems[0].IsActive, Times: 1, Seconds: 4),
        new("PartyQuestPromo:UI_Play LotteryEventPromo:UI_Play RaceEventPromo:UI_StartEvent RaceEventMain:UI_NextEvent VersusEvent*:UI_Start", Times: 1),
        new("EndlessModeStarted:UI_StartEndlessMode"),
        new("SurveyOffer:UI_OpenSurvey Pages/Survey:UI_Submit", Times: 1),

        // Whatever else is shown
        new("*:UI_Continue", _ => !Shows("Match3/OutOfMoves")),
        new("*:UI_ClosePopup_Confirm *:UI_OnConfirmEvent* *:UI_Okay *:UI_OnClicked *:UI_OnPanelClicked *:UI_PopupClicked *:CloseNextFrame"),
        new("*:UI_Close* *:Close *:UI_Exit* *:UI_*Closed", _ => !Shows("Advert")),
        new("*", _ => FSM_HubWorld.InHub && !Shows("Advert") && Touchable.All() is [_]),
        new("HubNavBar:UI_HomeNav", _ => !FSM_HubWorld.InMainMenu && !Shows("TaskList")),
        new("HubWorld:UI_PlayMatch3 HubWorld:UI_PlayEndlessMode", _ => IsIdle && WantsToPlay && Lives.HasLives),
    ];

    static int Coins => ServerService.User.Currency.Coins;

    static bool IsIdle => Sight.IsHubAtRest;

    bool LooksBack => itinerary.Count("VenueList:UI_ViewWedding") < Wins / 50;

    static bool HasBooster(Touchable button) => button.Object.GetAbove<UI_M3_Play_BoosterBtn>()!.Owned.IsActive;

    bool WantsPowerUp => !IsTired && (Level % 5 == 0 || Shows("Match3/Retry"));

    static bool HasPowerUp(Touchable button) =>
        button.Object.GetAbove<UI_M3_PreGame_BoosterBtn>()!.GetBtnContainer(UI_M3_PreGame_BoosterBtn.ContainerType.Standard)!.Container.IsActive;

    static bool Shows(string panel) => UI.UIPanel.UIPanelService.ActivePanels.Contains(panel);
}
