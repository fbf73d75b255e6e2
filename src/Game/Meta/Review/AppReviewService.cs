using Lumavale.Backend;

namespace Lumavale.Meta;

/// <summary>Knows when the player may be asked for a rating. What it remembers is stored on this device only.</summary>
public sealed class AppReviewService : IService
{
    public const int WeddingsNeededToSeePrompt = 3;
    public static readonly IReadOnlyList<int> LevelsNeededToSeePrompt = [31, 151];

    const string ReviewedKey = "_appReviewed", LastLevelKey = "_lastReviewScene";

    public static bool PlayerHasReviewedApp { get => Preferences.GetInt(ReviewedKey) > 0; set => Preferences.Set(ReviewedKey, value ? 1 : 0); }

    /// <summary>The player's level when they were last asked; 0 for never.</summary>
    public static int LastLevelToOpenReviewPrompt { get => Preferences.GetInt(LastLevelKey); set => Preferences.Set(LastLevelKey, value); }

    public static bool PromptReviewReadyToBeSeen
    {
        get
        {
            if (PlayerHasReviewedApp) return false;
            int lastAskedLevel = LastLevelToOpenReviewPrompt;
            int level = ServerService.User.CurrentMatch3Level;
            int wedding = ServerService.User.CurrentWeddingId;
            int first = LevelsNeededToSeePrompt[0];
            // A player who was asked above the first level of the list, or at their present level, is asked again only from the next level of the list on.
            if (lastAskedLevel > first || lastAskedLevel == level)
                return LevelsNeededToSeePrompt.Any(needed => needed > lastAskedLevel && level >= needed);
            // All others are asked during their fourth wedding, and during their first one from the first level of the list on.
            return wedding == WeddingsNeededToSeePrompt || (level >= first && wedding < 1);
        }
    }
}
