using Lumavale.Match3;

namespace Lumavale.LevelFlow;

public sealed class Match3DifficultySettings
{
    public Match3LevelDifficulty Difficulty { get; set; }

    public int GainedStars { get; set; } = 1;

    /// <summary>Points of events count as many times as the level gives stars.</summary>
    public int RewardMultiplier => GainedStars;
}
