/*
 * Plays all eight weddings on the real screens with just the stars that the levels of the main
 * track yield, and so shows that the prices of the tasks fit the levels.
 */
using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;

namespace Lumavale.Weddings;

public class AllWeddingsTests : WeddingScreensTest
{
    [Fact]
    public void The_stars_of_all_levels_pay_for_all_tasks_of_the_eight_weddings()
    {
        Start(level: 2);
        var match3 = Service.Get<GameSpecificMatch3Service>();
        int stars = match3.settings.Match3AssetLoader!.GetCurrentMainTrack()!.LevelCacheList.Sum(level => match3.Match3Settings.GetDifficultySettings(level.Difficulty).GainedStars);
        Outside.Embedded.EmbeddedBackend.Current!.EditDevicePlayer(player => player.Inventory.SetBalance("ST", stars));
        // The balance is written into the stored player, so the game has to start again to read
        // it.
        Restart();
        int finals = 0;
        EventManager.Listen<UIButtonClickedEvent>((_, click) => finals += click.ButtonId == "complete_narrative" && click.ScreenName.EndsWith("_final") ? 1 : 0);

        for (int wedding = 1; wedding <= 8; wedding++)
        {
            StepUntilAtRest();
            // The first wedding is under way from the start; each later one begins with the button
            // for a new couple and its dialogue.
            if (wedding > 1)
            {
                Tap(Panels.GetPanel<PNL_HubWorld>().newCoupleButton);
                TapUntil(UIPanelIds.Narrative, () => HubState != HubStates.Narrative);
                StepUntilAtRest();
            }
            OpenList();
            for (int task = 1; task <= 12; task++) Assert.False(BuyFirst(), "The player was told of a failure");
            TapUntil(UIPanelIds.GiftBox, () => HubState == HubStates.WeddingComplete);
            Tap(StepUntilOpen(UIPanelIds.WeddingComplete).Object);
            Assert.Equal(wedding, finals);
        }

        StepUntilAtRest();
        // Wedding ids count from 0, so the eighth is 7.
        Assert.Equal((7, 12, Stored(player => player.Inventory.Balance("ST"))), (Player.CurrentWeddingId, Player.TasksCompleteCount, Player.Currency.Stars));
        Assert.True(PNL_HubWorld.CalculateNewContentButtonEnabled);
    }
}
