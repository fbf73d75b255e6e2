namespace Lumavale.Backend;

/// <summary>Reports a won level. The player gets its reward, and moves on to the next level.</summary>
public static class CompleteLevel
{
    public const string FunctionName = "CompleteLevel";

    public sealed class Request : AzureRequestCommon
    {
        public int gainedCash;
        public int gainedStars = -1;
        public int levelDifficulty = -1;
        public int expectedLevel;
        public int streakUnlockLevel;
        public int previousStreak;
        public int previousTotalStreak;
        public bool lifeConsumed = true;

        /// <summary>The new <see cref="SecondaryCoreData.LevelDifficultyIncreaseStep"/>; -1 to keep it.</summary>
        public int difficultySetDelta = -1;

        public bool isEndlessLevel;
    }

    public sealed class Response : AzureResponseCommon
    {
        public bool unlockedPowerups;
    }
}
