/*
 * Checks how a track maps level numbers to assets, how an override track lies over its fallback,
 * and how obstacle counts are read from their packed text. Small tracks are built in memory for
 * the rules, and one test compares the track of the game with the level assets that exist.
 */
namespace Lumavale.Match3;

public class LevelTrackTests : LevelTest
{
    [Fact]
    public void Levels_are_found_by_place_or_by_number()
    {
        // The numbers run against the order of the list, so a lookup by place and one by LevelID
        // give different answers.
        var main = new Match3LevelTrack { LevelCacheList = [new() { LevelID = 2, LevelAssetGUID = "a" }, new() { LevelID = 1, LevelAssetGUID = "b" }] };
        var changed = new Match3LevelTrackOverride { FallbackLevelTrack = main, LevelCacheList = [new() { LevelID = 2, LevelAssetGUID = "c" }] };

        // By place, whatever number the entry has.
        Assert.Equal(("a", "b"), (main.GetMatch3LevelAssetID(1), main.GetMatch3LevelAssetID(2)));
        Assert.Equal("b", main.GetLevelCacheFromLevelID(1)!.LevelAssetGUID);
        // The override is matched by LevelID: 2 gives its "c". It has no entry for 1, so the
        // fallback answers by place with "a", although the fallback's entry numbered 1 is "b".
        Assert.Equal((2, "a", "c"), (changed.LevelCount, changed.GetMatch3LevelAssetID(1), changed.GetMatch3LevelAssetID(2)));
        // Levels merges by number instead: 1 is "b" from the fallback, and 2 is "c", which
        // replaces "a".
        Assert.Equal(["b", "c"], changed.Levels.Select(level => level.LevelAssetGUID));
        // Numbers start at 1, so 0 and 3 lie just outside a track of two levels.
        foreach (int missing in new[] { 0, 3 })
            Assert.Equal("Level doesn't exist.", Assert.Throws<InvalidOperationException>(() => changed.GetMatch3LevelAssetID(missing)).Message);
    }

    [Fact]
    public void The_track_of_the_game_holds_all_its_levels()
    {
        var track = CoreMatch3Settings.Instance.Match3AssetLoader!.GetCurrentMainTrack()!;
        Assert.Equal(Assets.Keys<Match3Level>("levels/main"), track.GetAllLevelAssetIds());
        Assert.Equal(track.LevelCount, track.LevelCacheList[^1].LevelID);
        Assert.True(track.GetObstacleCount("CellArchetype_Standard", 1) > 9);
    }

    /// <summary>
    /// Each pair is an index into ObstacleNameLinks and a count, so "0;3,1;2" means 3 Ice and 2
    /// Box. A name without a link counts as 0 and is no error. An unknown index is logged and
    /// skipped, so the pair after it still counts. The place in a parse error is a character
    /// offset: "many" starts at 2.
    /// </summary>
    [Theory]
    [InlineData("0;3,1;2", "Ice", 3, null)]
    [InlineData("0;3,1;2", "Box", 2, null)]
    [InlineData("0;3,1;2", "Bush", 0, null)]
    [InlineData("5;1,0;4", "Ice", 4, "Cannot find obstacle link with index: 5")]
    [InlineData("nonsense", "Ice", 0, "Cannot parse obstacle from count string: nonsense at 0")]
    [InlineData("0;many", "Ice", 0, "Cannot parse count from count string: 0;many at 2")]
    public void Obstacles_are_counted_in_a_short_text(string counts, string obstacle, int count, string? error)
    {
        var track = new Match3LevelTrack { ObstacleNameLinks = ["Ice", "Box"], LevelCacheList = [new() { LevelID = 1, ObstacleCounts = counts }] };
        Assert.Equal(count, track.GetObstacleCount(obstacle, 1));
        Assert.Equal(error, TakeErrors().SingleOrDefault());
    }
}
