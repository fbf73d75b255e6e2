using Lumavale.Match3;

namespace Lumavale.LevelFlow;

public sealed class Match3DifficultySettings
{
    public Match3LevelDifficulty Difficulty { get; set; }

    public int GainedStars { get; set; } = 1;

    /// <summary>The points of events are multiplied by the stars that the level gives.</summary>
    public int RewardMultiplier => GainedStars;
}
