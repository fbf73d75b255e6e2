/*
 * Describes a request for leaderboard summaries and the answer that holds them.
 * LeaderboardCachedData nests entries by statistic and version, and its methods fill that one
 * dictionary through VersionsOf and EntryOf, which add what is missing. For each version,
 * ResetPercentileList has to come first, because it replaces the whole entry.
 */
namespace Lumavale.Backend;

/// <summary>For operators: sums up the leaderboards for the title data.</summary>
public static class UpdateLeaderboardCache
{
    public const string FunctionName = "UpdateLeaderboardCache";

    public sealed class Request : AzureRequestCommon
    {
        public string? fakeLeaderboardPlayerID;
        public int percentileStepCount;
        public int leaderboardResetDurationHours;
        public int maxLeaderboardVersions;
    }

    public sealed class Response : AzureResponseCommon
    {
        public LeaderboardCachedData cachedData = new();
        public int totalPlayers;
        public string extraData = "";
    }

    /// <summary>The leaderboards' data, by statistic and then by version. A real backend fills it with these methods.</summary>
    public sealed class LeaderboardCachedData
    {
        public Dictionary<string, Dictionary<int, LeaderboardResetData>> cachedLeaderboards = [];

        /// <summary>
        /// Drops the end date and the active mark too, not just the percentiles.
        /// </summary>
        public void ResetPercentileList(string statistic, int version) => VersionsOf(statistic)[version] = new();

        /// <summary>
        /// The "O" format keeps the full precision and doesn't depend on the culture.
        /// </summary>
        public void RecordEndDate(string statistic, int version, DateTime endDate) => EntryOf(statistic, version).resetDate = endDate.ToString("O");

        public void SetActiveVersion(string statistic, int version)
        {
            var active = EntryOf(statistic, version);
            // EntryOf has already added the version, so exactly one entry ends up marked: with 3
            // and 4 stored, choosing 4 clears 3.
            foreach (var entry in VersionsOf(statistic).Values) entry.activeVersion = entry == active;
        }

        /// <summary>
        /// A repeated percentile overwrites its earlier value.
        /// </summary>
        public void AddPercentileInfo(string statistic, int version, int percentile, int value) => EntryOf(statistic, version).percentiles[percentile] = value;

        Dictionary<int, LeaderboardResetData> VersionsOf(string statistic) => cachedLeaderboards.GetOrAdd(statistic);

        LeaderboardResetData EntryOf(string statistic, int version) => VersionsOf(statistic).GetOrAdd(version);

        public sealed class LeaderboardResetData
        {
            public Dictionary<int, int> percentiles = [];
            public string resetDate = "";
            public bool activeVersion;
        }
    }
}
