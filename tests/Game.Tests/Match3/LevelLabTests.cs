using Lumavale.LevelLab;

namespace Lumavale.Match3;

/// <summary>Short runs of what the level lab does for hours.</summary>
public class LevelLabTests : LevelTest
{
    [Fact]
    public void Moves_by_chance_break_nothing() => Assert.Empty(Soak.Run([.. Assets.LoadAll<Match3Level>("levels")], 2000));

    [Fact]
    public void Every_level_can_be_won()
    {
        foreach (var level in Assets.LoadAll<Match3Level>("levels/main"))
            Assert.Contains(Enumerable.Range(1, 40), seed => new PlayedGame(level, (uint)seed, AIMoveSearchType.BestForGoal).IsWon);
    }
}
