/*
 * Plays the cascade, the lottery and the endless offer with two accounts on one device and checks
 * that neither account's progress shows up in the other's. A test sets a single event running on a
 * fixed date, makes some progress, changes to a second account, finds a fresh start there, then
 * signs out and finds the first progress again. The changes go through the Settings panel by way
 * of PressAccountButton, on which ChangeToNewPlayer and ChangeBack build. Order matters: the first
 * player has to be tied to an account before the second signs in.
 */
using Lumavale.Backend;
using Lumavale.Hub;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Two players take turns on one device, through the settings: each has an instance of their own, and finds it as it was left.</summary>
public class TwoPlayersTests : HubGameTest
{
    /// <summary>
    /// The 5th of January 2026 is a Monday, so four days later is a Friday.
    /// </summary>
    static readonly DateTime monday = new(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc), friday = monday.AddDays(4);

    [Fact]
    public void Each_climbs_a_cascade_of_their_own()
    {
        RunOnly<CascadeEventScriptable>(monday).requiredLevel = 0;
        Start(level: 21);
        Join();
        var cascade = CascadeEventScriptable.Current;
        // The 7 is set straight on the event data and queued for saving, so it has to outlast two
        // changes of account to show in the bar at the end.
        cascade.TypedPlayerEventData.EventPoints = 7;
        cascade.QueueEventSave();
        // At the first login after the announcement the ladder opens by itself.
        PressAccountButton("Wren");
        Press(UIPanelIds.CascadeEventRewardListDiamond, "Close");

        ChangeToNewPlayer();
        Join();
        Assert.Equal("0/20", Bar());
        PressAccountButton();
        Press(UIPanelIds.CascadeEventRewardListDiamond, "Close");
        StepUntilIdle();
        Assert.Equal("7/20", Bar());

        static string Bar() => CascadeEventHubMenuRewardUIManager.Instance.progressBar.progressLabel.Text;

        static void Join()
        {
            Press(UIPanelIds.CascadeEventStartedDiamond, "Close");
            Press(UIPanelIds.CascadeEventRewardListDiamond, "Close");
        }
    }

    [Fact]
    public void Each_digs_on_a_beach_of_their_own()
    {
        RunOnly<LotteryEventScriptable>(friday).RequiredLevel = 0;
        Start(level: 21);
        var lottery = LotteryEventScriptable.Current;
        lottery.IsFTUECompleted = true;
        Press(UIPanelIds.LotteryEventPromo, "Play");
        // Three tokens less the one spent on a tile make 2, with 19 of the 20 tiles still covered,
        // as the last assertion expects.
        lottery.TypedPlayerEventData.LotteryEventTokens = 3;
        Press(UIPanelIds.LotteryEventMain, "Tile1");
        Press(UIPanelIds.LotteryEventMain, "Close");

        ChangeToNewPlayer();
        Press(UIPanelIds.LotteryEventPromo, "Play");
        Assert.Equal(("0", 20), Beach());
        Touch(UIPanelIds.LotteryEventMain, "Close");
        ChangeBack();
        Touch(UIPanelIds.HubWorld, "Lottery");
        Assert.Equal(("2", 19), Beach());

        static (string Tokens, int Covered) Beach()
        {
            var beach = (PNL_LotteryEventMain)StepUntilOpen(UIPanelIds.LotteryEventMain);
            return (beach.TotalTokenLabel.TextMesh.Text, beach.TotalRemainingTiles);
        }
    }

    [Fact]
    public void Each_is_given_the_first_gift_of_the_offer()
    {
        RunOnly<EndlessOfferScriptable>(friday).unlockLevel = 0;
        Start(level: 21, coins: 1000);
        TakeGift();
        ChangeToNewPlayer();
        // Read afresh, so that the check below rests on the gift of 100 alone.
        int coins = Player.Currency.Coins;
        TakeGift();
        Assert.Equal(coins + 100, Player.Currency.Coins);
        ChangeBack();
        // 1000 coins and one gift of 100: the second player's gift isn't added here.
        Assert.Equal((1100, 1), (PNL_Currency.GetCurrencyAmountShown("CN"), EndlessOfferScriptable.Current!.TypedPlayerEventData.CurrentStage));

        static void TakeGift()
        {
            EndlessOfferTests.Press("Take");
            Press(UIPanelIds.EndlessOfferPanel, "Close");
            StepUntilIdle();
        }
    }

    /// <summary>The first account is tied to the device's player, so the second gets a new one.</summary>
    void ChangeToNewPlayer()
    {
        string first = Player.UserData.UserMasterId;
        // The cascade test has signed in as Wren already, and the same button would then sign out.
        if (!Service.Get<ServerService>().SocialAccountLoggedIn) PressAccountButton("Wren");
        PressAccountButton();
        PressAccountButton("Tobias");
        Assert.NotEqual(first, Player.UserData.UserMasterId);
    }

    static void ChangeBack()
    {
        PressAccountButton();
        StepUntilIdle();
        Assert.True(Panels.GetPanel(UIPanelIds.HubWorld).GetInteractable());
    }

    /// <param name="name">Null to sign out.</param>
    static void PressAccountButton(string? name = null)
    {
        StepUntilIdle();
        Step(120);
        Touch(UIPanelIds.HubNavBar, "Settings");
        Press(UIPanelIds.Settings, "SignIn");
        if (name != null)
        {
            ((PNL_LocalSignIn)StepUntilOpen(PNL_LocalSignIn.Id)).NameField.Text = name;
            Touch(PNL_LocalSignIn.Id, "SignIn");
            // Signing in closes Settings, or first asks in a warning popup. If Settings is still
            // open after the wait, it is the popup that needs an answer.
            StepUntil(() => IsOpen(UIPopupIds.PopupFacebookLoginWarning) || !IsOpen(UIPanelIds.Settings), 2000);
            if (IsOpen(UIPanelIds.Settings)) Press(UIPopupIds.PopupFacebookLoginWarning, "Switch");
        }
        StepUntil(() => !IsOpen(UIPanelIds.Settings), 2000);
    }

    static void Press(PanelID panel, string name)
    {
        StepUntilOpen(panel);
        Touch(panel, name);
    }
}
