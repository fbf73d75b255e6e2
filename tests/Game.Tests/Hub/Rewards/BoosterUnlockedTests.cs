using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public sealed class BoosterUnlockedTests : RewardTest
{
    const int HammerLevel = 7;
    const string Claim = "BoosterUnlockedClaim";

    static int Hammers => Stored(player => player.Inventory.Count("booster_hammer"));

    [Theory]
    [InlineData(Fault.Late)]
    [InlineData(Fault.LostAfter)]
    [InlineData(Fault.Doubled)]
    public void The_booster_is_granted_once_and_announced_once(Fault fault)
    {
        OutsideWorld.Fail(fault, on: Claim);
        Start(HammerLevel);
        int hits = 0;
        EventManager.Listen<RewardItemHitEvent>(() => hits++);
        StepUntilOpen(Match3PanelIDs.BoosterUnlocked);
        for (int i = 0; i < 3; i++) PressBackKey();
        StepUntilIdle();
        Assert.Equal((3, 3), (Hammers, hits));

        Restart();
        StepUntilIdle();
        Assert.Equal((3, fault == Fault.LostAfter), (Hammers, TakeErrors().Length > 0));
    }

    [Fact]
    public void After_a_refused_grant_the_popup_closes_and_the_failsafe_tries_again()
    {
        OutsideWorld.Fail(Fault.Refused, on: Claim, times: 2);
        Start(HammerLevel);
        StepUntilOpen(Match3PanelIDs.BoosterUnlocked);
        Step(30);
        PressBackKey();
        StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
        StepUntilIdle();

        foreach (int expected in (int[])[0, 3, 3])
        {
            StepUntil(PNL_BoosterUnlocked.Instance.AttemptGrantBoostersFailsafe());
            Assert.Equal((expected, false), (Hammers, IsOpen(UIPanelIds.PurchaseBlocker)));
        }
        Assert.Equal(2, TakeErrors().Count(error => error.Contains("Granting booster unlock failsafe."))); // the third call had nothing to grant
    }

    [Fact]
    public void What_no_claim_has_brought_comes_with_the_win()
    {
        OutsideWorld.Fail(Fault.Refused, on: Claim);
        Start(HammerLevel);
        StepUntilOpen(Match3PanelIDs.BoosterUnlocked);
        Assert.Single(TakeErrors(), error => error.Contains("Granting Hammer"));

        var match3 = Service.Get<GameSpecificMatch3Service>();
        var unlocks = match3.Match3Settings.BoosterUnlockSettings.Where(unlock => Match3BoosterService.IsBooster(unlock.BoosterId)).ToList();
        while (Player.CurrentMatch3Level <= unlocks.Max(unlock => unlock.UnlockLevel)) StepUntil(match3.Match3Api.LevelComplete(new()));
        Assert.All(unlocks, unlock => Assert.Equal(unlock.UnlockQuantity, match3.Match3Api.GetBoosterCount(unlock.BoosterId)));
    }

    [Fact]
    public void Whoever_goes_straight_to_the_level_is_told_first()
    {
        Start(HammerLevel - 1);
        StepUntilIdle();
        Prepare(player => player.Core.Level = HammerLevel);
        Player.CoreData.Match3Level = HammerLevel;
        FSM_HubWorld.FSM.ChangeState(HubStates.HubWorldPregame);
        StepUntilOpen(Match3PanelIDs.BoosterUnlocked);
        Assert.False(IsOpen(Match3PanelIDs.PlayPanel));
        PressBackKey();
        StepUntilOpen(Match3PanelIDs.PlayPanel);
        Assert.Equal((3, false), (Hammers, IsOpen(Match3PanelIDs.BoosterUnlocked)));
    }
}
