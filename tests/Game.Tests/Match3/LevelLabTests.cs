using Lumavale.LevelLab;

namespace Lumavale.Match3;

/// <summary>Short runs of what the level lab does for hours.</summary>
public class LevelLabTests : LevelTest
{
    [Fact]
    public void Moves_by_chance_break_nothing() => Assert.Empty(Soak.Run([.. Assets.LoadAll<Match3Level>("levels")], 2000));

    /// <summary>And its board stays full: no place that new pieces never reach.</summary>
    [Fact]
    public void Every_level_can_be_won()
    {
        foreach (var level in Assets.LoadAll<Match3Level>("levels/main"))
        {
            var games = Enumerable.Range(1, 40).Select(seed => new PlayedGame(level, (uint)seed, AIMoveSearchType.BestForGoal));
            var board = games.FirstOrDefault(game => game.IsWon)?.Board;
            Assert.True(board != null, $"Nobody wins {level.Key}");
            Assert.DoesNotContain(Enumerable.Range(0, board.Tiles.Slots.Length), slot =>
                board.Tiles.Slots[slot] == null && board.Positioning.CellCanAcceptTile(board.Tiles.PositionOf(slot)));
        }
    }
}
