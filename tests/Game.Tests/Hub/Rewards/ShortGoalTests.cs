/*
 * Checks the levels at which short goals unlock and how their progress bar catches up with the
 * player. The bar is hidden while the level changes, then shown again, so that it has something to
 * animate.
 */
using Lumavale.Meta;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public sealed class ShortGoalTests : RewardTest
{
    [Fact]
    public void Goals_follow_each_other_from_the_second_level_to_the_win_streak()
    {
        StartInHub();
        var goals = Service.Get<ShortGoalService>();
        // Index -1 stands for the start of the first goal, level 2; goal 0 then unlocks at 5.
        Assert.Equal([2, 5, 7, 12, 17, 24, 32], Enumerable.Range(-1, 7).Select(goals.GetUnlockLevel));
        // Range takes a count, so the goals are enabled from level 2 to 31 and end at 32.
        Assert.Equal(Enumerable.Range(2, 30), Enumerable.Range(1, 40).Where(goals.IsEnabled));
    }

    [Theory]
    [InlineData(5, false, "3 / 3", "Unlocks")]
    [InlineData(5, true, "3 / 3", "Rests")]
    [InlineData(8, false, "3 / 3", "Fills")] // a goal that was passed is not celebrated
    [InlineData(4, false, "2 / 3", "Rests")]
    public void The_bar_fills_from_the_level_that_it_has_shown_last(int level, bool isHiddenEarly, string label, string state)
    {
        // Goal 0 runs from level 2 to 5, so level 4 reads "2 / 3".
        StartInHub(level: 4);
        var bar = Place<ShortGoalProgress>("rewards/short-goal");
        bar.Object.SetActive(false);
        Player.CoreData.Match3Level = level;
        bar.Object.SetActive(true);
        Assert.Equal("2 / 3", bar.barLabel.Text);
        Step(10);
        // Disabling the bar after 10 frames cuts the animation short; the label must still reach
        // its final value.
        bar.Enabled = !isHiddenEarly;
        Step(90);
        Assert.Equal((label, state), (bar.barLabel.Text, bar.anim.CurrentState!.Name));
    }
}
