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
            // Whoever was asked beyond the first of these levels, or at their present one, is asked again only at the next of them.
            if (lastAskedLevel > first || lastAskedLevel == level)
                return LevelsNeededToSeePrompt.Any(needed => needed > lastAskedLevel && level >= needed);
            // All others are asked after some weddings, or at that first level if they haven't finished any.
            return wedding == WeddingsNeededToSeePrompt || (level >= first && wedding < 1);
        }
    }
}
