namespace Lumavale.Backend;

/// <summary>The title's documents that are the same for all versions.</summary>
public static class TitleDataKeys
{
    public const string CachedLeaderboardData = "CachedLeaderboards";
}
