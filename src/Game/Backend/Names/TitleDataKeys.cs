namespace Lumavale.Backend;

/// <summary>Documents of the title that go by no version.</summary>
public static class TitleDataKeys
{
    public const string CachedLeaderboardData = "CachedLeaderboards";
}
