namespace Lumavale.Match3;

public class LevelTrackTests : LevelTest
{
    [Fact]
    public void Levels_are_found_by_their_number()
    {
        var main = new Match3LevelTrack { LevelCacheList = [new() { LevelID = 2, LevelAssetGUID = "a" }, new() { LevelID = 1, LevelAssetGUID = "b" }] };
        var changed = new Match3LevelTrackOverride { FallbackLevelTrack = main, LevelCacheList = [new() { LevelID = 2, LevelAssetGUID = "c" }] };

        // By place, whatever number the entry has.
        Assert.Equal(("a", "b"), (main.GetMatch3LevelAssetID(1), main.GetMatch3LevelAssetID(2)));
        Assert.Equal("b", main.GetLevelCacheFromLevelID(1)!.LevelAssetGUID);
        Assert.Equal((2, "a", "c"), (changed.LevelCount, changed.GetMatch3LevelAssetID(1), changed.GetMatch3LevelAssetID(2)));
        foreach (var missing in new[] { 0, 3 })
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

    [Fact]
    public void A_file_that_is_gone_leaves_the_levels_after_it_their_numbers()
    {
        Author(("track", "<Match3LevelTrack Folder=\"main\"/>"), ("main/01", "<Match3Level/>"), ("main/03", "<Match3Level"), ("main/04", "<Match3Level Difficulty=\"hard\"/>"));
        var track = Assets.Load<Match3LevelTrack>("track");
        Assert.Equal(["main/01", "main/02", "main/03", "main/04"], track.GetAllLevelAssetIds());
        Assert.Equal(Match3LevelDifficulty.hard, track.GetLevelCacheFromLevelID(4)!.Difficulty);
        Assert.Equal([0, 0], new[] { 2, 3 }.Select(level => track.GetObstacleCount("TileArchetype_Box", level)));
        Assert.Collection(TakeErrors(), error => Assert.Contains("track.xml(1): Folder: There is no \"main/02\"", error), error => Assert.Contains("03.xml(1): ", error));
    }

    [Theory]
    [InlineData("levels/001 - Copy", "levels/001,levels/002,levels/003")]
    [InlineData("levels/Copy of 001", "levels/001,levels/002,levels/003")]
    [InlineData("levels/2", "levels/001,levels/002,levels/003")]
    [InlineData("levels/1003", "levels/001,levels/002,levels/003")]
    [InlineData("levels/old/004", "levels/001,levels/002,levels/003")]
    [InlineData("levels/4", "levels/001,levels/002,levels/003,levels/4", false)]
    public void A_file_whose_name_is_not_a_levels_number_moves_no_other_level(string file, string levels, bool isTold = true)
    {
        Author(("track", "<Match3LevelTrack Folder=\"levels\"/>"), ("levels/001", "<Match3Level/>"), ("levels/002", "<Match3Level/>"), ("levels/003", "<Match3Level/>"), (file, "<Match3Level/>"));
        Assert.Equal(levels, string.Join(',', Assets.Load<Match3LevelTrack>("track").GetAllLevelAssetIds()));
        Assert.Equal(isTold, TakeErrors().Any(error => error.Contains($"track.xml(1): Folder: \"{file}\" is left out")));
    }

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
