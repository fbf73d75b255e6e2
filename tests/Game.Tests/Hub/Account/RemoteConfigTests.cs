using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.RemoteConfig;

namespace Lumavale.Hub;

public class RemoteConfigTests : HubGameTest
{
    static FirebaseRemoteConfigService Config => Service.Get<FirebaseRemoteConfigService>();

    [Fact]
    public void Players_are_split_by_the_shares_and_stay_in_their_group()
    {
        var groups = Enumerable.Range(0, 1000).CountBy(lot => Assets.Load<RemoteValues>("remote-config/values").For(lot)[RemoteConfigKeys.SplitTestName]);
        Assert.Equal([500, 500], groups.Select(group => group.Value));
        Start(level: 2);
        string group = Assert.Single(Config.SplitTestGroups);
        OutsideWorld.Seed++;
        Restart();
        Assert.Equal([group], Config.SplitTestGroups);
        Assert.True(Config.RemoteConfigValueEquals("short_goals_enabled", true, defaultState: false));
    }

    [Theory]
    [InlineData(Fault.Hangs, "RemoteConfig.Initialise"), InlineData(Fault.Hangs, "RemoteConfig.Fetch"), InlineData(Fault.Refused, "RemoteConfig.Initialise")]
    [InlineData(Fault.Refused, "RemoteConfig.Fetch"), InlineData(Fault.Hangs, "Notifications"), InlineData(Fault.Refused, "Notifications")]
    public void The_hub_is_reached_without_remote_values_or_notifications(Fault fault, string call)
    {
        OutsideWorld.Fail(fault, call, times: 9);
        Start(level: 2);
        StepUntilIdle();
        Assert.Equal(call == "Notifications", Config.ConfigValues.ContainsKey("short_goals_enabled"));
        TakeErrors();
    }

    [Theory]
    [InlineData(" ONE , two", "first test_split_test"), InlineData("unknown,two", "")]
    public void A_developers_groups_count_up_to_the_first_that_is_unknown(string names, string splits)
    {
        Start(level: 2);
        // The group "Two" names no split test, and counts as "test_split_test".
        QVServerSettings.Settings.aBGroupSettings.ABGroups =
            [new() { Name = "One", Parameters = [new() { Key = "split_test_name", Value = "first" }] }, new() { Name = "Two" }];
        Player.DevData.ABGroup = names;
        Config.ApplyDevABGroupOverride();
        Config.LoadSplitTestGroups();
        Assert.Equal(splits, string.Join(' ', Config.SplitTestGroups.Where(name => !name.StartsWith("baseline"))));
    }
}
