/*
 * Opens gift boxes in the hub and checks that the popup's result, the landed rewards and the coin
 * counter agree. Open hands the rewards to the box before showing it, and the returned task
 * completes with the popup's result. The tests then tap, press the back key or hide the box, and
 * most finish by comparing the counter with the stored balance.
 */
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public sealed class GiftBoxTests : RewardTest
{
    static PNL_GiftBoxOpen Box => Panels.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.GiftBox);

    [Fact]
    public void A_gift_is_claimed_once_however_often_one_taps_and_the_box_can_be_used_again()
    {
        StartInHub();
        int hits = 0; // without the coins, which land with another event
        EventManager.Listen<RewardItemHitEvent>(() => hits++);
        // The hits add up over both rounds: two kinds of item give 2, then 4.
        foreach (int round in (int[])[1, 2])
        {
            var closed = Open("powerup_rocket=2 infinite_lives_30_min=1 CN=250");
            Step(100);
            // The balance already holds the gift, so the counter must hold back its coins: 1500 -
            // 250 = 1250.
            Assert.Equal((Coins - 250, 0), (CoinsShown, Box.Object.GetAllBelow<UI_RewardFlyout>().Count));
            for (int tap = 0; tap < 100 && !closed.IsCompleted; tap++) Touch(UIPanelIds.GiftBox, "Shield");
            Assert.Equal((UIPanel.PopupResult_Confirm, 2 * round), (StepUntil(closed, 1), hits));
            AssertCountersFollowTheRecord();
        }
    }

    /// <summary>
    /// An empty string gives an empty reward list, as Gift drops empty entries; the others are an
    /// unknown id beside good coins, and nine entries.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("CN=250 nothing=1")]
    [InlineData("CN=1 CN=1 CN=1 CN=1 CN=1 CN=1 CN=1 CN=1 CN=1")]
    public void A_gift_that_cannot_be_shown_closes_by_itself(string rewards)
    {
        StartInHub();
        var closed = Open(rewards);
        Assert.True(Box.WaitRewardsShown().IsCompleted);
        Assert.Equal(UIPanel.PopupResult_Confirm, StepUntil(closed, 60));
        Assert.Single(TakeErrors());
        AssertCountersFollowTheRecord();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void A_gift_that_is_taken_away_leaves_the_counters_right(int backKeys)
    {
        StartInHub();
        _ = Open("CN=250 booster_hammer=1");
        var shown = Box.WaitRewardsShown();
        Step(60);
        for (int i = 0; i < backKeys; i++) PressBackKey();
        Panels.Hide(UIPanelIds.GiftBox);
        // Hiding the box must complete the wait at once, without another step, or its awaiter
        // would hang.
        Assert.True(shown.IsCompleted);
        Step(120);
        AssertCountersFollowTheRecord();
    }

    [Fact]
    public void The_gift_of_the_first_short_goal_leads_back_to_the_main_menu()
    {
        // Level 5 is where goal 0 unlocks.
        StartInHub(level: 5);
        FSM_HubWorld.FSM.ChangeState(HubStates.ShortGoalsGift);
        var box = (PNL_GiftBoxOpen)StepUntilOpen(UIPanelIds.GiftBoxShortGoals);
        PressBackKey();
        StepUntil(box.WaitRewardsShown(), 100);
        Assert.Equal(["power-bomb", "power-disco-ball", "power-rocket-vertical"], box.Object.GetAllBelow<UI_RewardFlyout>().Select(LookOf));
        PressBackKey();
        StepUntilIdle();
        Assert.True(box.IsPanelClosed);
    }

    static Task<string> Open(string rewards)
    {
        Box.SetRewardData(Gift(rewards));
        return Box.ShowPopupAsync();
    }
}
