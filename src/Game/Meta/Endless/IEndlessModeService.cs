using Lumavale.Match3;

namespace Lumavale.Meta;

/// <summary>What the framework and the levels need to know of the endless mode.</summary>
public interface IEndlessModeService : IService
{
    /// <summary>The service while the player is in the endless mode; otherwise null.</summary>
    static IEndlessModeService? Active => Service.TryGet<IEndlessModeService>() is { IsEndlessModeActive: true } endless ? endless : null;

    bool IsEndlessModeActive { get; }
    bool IsEndlessModeUnlocked { get; }
    Match3LevelTrack EndlessModeLevelTrack { get; }
    bool ShowLeaderboardFlag { set; }
    EndlessModeLevelChainDifficulties[] LevelChainDifficultyOrder { get; }
    DateTime EventEndTime { get; }
    int LeaderboardPlacement { get; }
    int LeaderboardScore { get; }
    int LastCachedStatVersion { get; }

    /// <summary>Stands in for <see cref="LastCachedStatVersion"/> unless it is below 0.</summary>
    int OverrideLevelChainStatVersion { get; }

    /// <summary>All players get the same chain of levels for one version of the leaderboard.</summary>
    int LevelChainSeed =>
        LayoutHash.Of($"Endlessmode{(OverrideLevelChainStatVersion >= 0 ? OverrideLevelChainStatVersion : LastCachedStatVersion)}");

    Task RefreshLeaderboard(int version = -1);

    /// <summary>Like <see cref="RefreshLeaderboard"/>, but a failure is only logged.</summary>
    Task TryRefreshLeaderboard();

    void RestoreEndlessState();

    void ToggleEndlessMode();
}
