/*
 * Checks how a reward item looks after each kind of set-up, how rewards are spread over places,
 * and how list rows share reward objects. Looks are compared as text through LookOf, which joins
 * the picture's name and the labels, so a label left over from an earlier set-up shows as a
 * difference. The placing test needs no hub and works on a layout built by hand.
 */
using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Hub;

public sealed class RewardItemTests : RewardTest
{
    [Fact]
    public void Each_reward_takes_the_place_of_the_one_before()
    {
        StartInHub();
        var reward = Place<UI_RewardFlyout>("rewards/flyout");
        (Action SetUp, string Look)[] cases =
        [
            (() => reward.SetUpAmount("extra_moves", 5), "moves | +5"),
            (() => Show("CN=100 CN=50"), "coins-2 | 150"),
            (() => reward.SetUpWithNoQuantifier("CN"), "coins-2"),
            (() => Show("infinite_lives_30_min=1 infinite_lives_15_min=2"), "heart-infinite | 1 h"),
            (() => Show("infinite_bomb_30_min=3"), "power-bomb | 90 min"),
            (() => Show("booster_glove=2"), "glove | x2"),
            (() => Show("powerup_homing=2", withQuantifier: false), "power-plane"),
            (() => reward.SetUpLeaderboardCoins(50, position: 0), "coins-5 | 50"),
            (() => reward.SetUpLeaderboardCoins(50, position: -1), "coins-1 | 50"), // without a place, the amount decides
            (() => reward.SetupCustomSprite(Assets.Load<Picture>("icons/gift"), 0), "gift"),
            (() => Show("booster_glove=1 powerup_bomb=1"), "gift"), // two kinds are an error, and the last look stays
        ];
        foreach (var (setUp, look) in cases)
        {
            setUp();
            Assert.Equal(look, LookOf(reward));
        }
        Assert.Contains("booster_glove, powerup_bomb", Assert.Single(TakeErrors()));

        void Show(string lines, bool withQuantifier = true) => reward.SetupFromItems(withQuantifier, [.. Gift(lines).Rewards]);
    }

    [Theory]
    [InlineData(-1, "012")]
    [InlineData(0, "102")]
    [InlineData(2, "021")]
    public void Coins_take_their_place_and_no_two_rewards_share_one(int coinIndex, string places)
    {
        var layouts = new SceneObject("Layouts").Add<PositionConfigurations>();
        // Only the third layout has places, and coins belong on place 1, the middle one.
        layouts.configs = [new(), new(), new() { Transforms = [new(0), new(1), new(2)], CoinTransformID = 1 }];
        // Digit n is the place of reward n. With coins at index 0 the result is "102": the coins
        // take place 1, and the others fill 0 and 2 in order. An index of -1 means no coins.
        Assert.Equal(places, string.Concat(layouts.Arrange(3, coinIndex).Select(place => place.X)));
    }

    [Fact]
    public void A_row_of_a_list_borrows_its_reward_only_while_it_is_seen()
    {
        StartInHub();
        var first = Place<UI_RewardFlyout_Pooled>("rewards/flyout-pooled");
        var second = Place<UI_RewardFlyout_Pooled>("rewards/flyout-pooled");
        first.activeRect = second.activeRect = MainMenu.Object.Rect;
        first.SetUpAmount("Hammer", 1);
        second.SetUpAmount("Arrow", 2);
        // Far below the visible rectangle, so this row must stay without a child although it has
        // been set up.
        second.Object.LocalPosition = new Vector2(0, -5000);
        Step();
        Assert.Equal(("hammer | x1", 0), (LookOf(first), second.Object.Children.Count));

        var borrowed = first.Object.Child(0);
        // Frees the reward, which the other row can then take over.
        first.Object.SetActive(false);
        second.Object.LocalPosition = new Vector2(5000, 0); // only the height counts
        Step();
        // The same object has moved across, and it now shows what the second row was given before
        // it was seen.
        Assert.Same(borrowed, second.Object.Child(0));
        Assert.Equal("arrow | x2", LookOf(second));
    }
}
