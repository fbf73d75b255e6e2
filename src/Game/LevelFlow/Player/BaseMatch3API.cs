namespace Lumavale.LevelFlow;

/// <summary>
/// The player's match-3 record as the levels see it. Whatever they take or give goes through here. A task ends when its change is stored;
/// what returns a plain number changes only the memory, until the next save.
/// </summary>
public abstract class BaseMatch3API
{
    public abstract IPlayerMatch3Data PlayerData { get; }

    /// <summary>The win streak has just become available; whoever shows that lowers the flag.</summary>
    public virtual bool UnlockedWinStreakFlag { get; set; }

    public virtual void Initialize() { }

    public virtual Task LoadMatch3Data() => Task.CompletedTask;

    public abstract Task SaveMatch3Data();

    /// <summary>The clock of lives and timed boosters.</summary>
    public abstract DateTime GetUTCTime();

    /// <summary>Pays a won level, and goes on to the next.</summary>
    public abstract Task LevelComplete(Match3CompleteLevelData completeLevelData);

    /// <summary>Charges a continue.</summary>
    public abstract Task ContinueLevel(int continuesUsed);

    /// <summary>A level counts as lost until it is won. Returns the streak that was at stake.</summary>
    public abstract int ResetWinStreak();

    public abstract int IncrementLevelAttempts();

    public abstract int ResetLevelAttempts();

    public abstract Task PurchaseLifeRefill();

    public abstract Task PurchaseBooster(string boosterID, int amount = 1);

    /// <summary>What <see cref="PurchaseBooster"/> takes for so many, in coins; none when so many aren't sold.</summary>
    public abstract long? PriceOf(string boosterID, int amount = 1);

    /// <summary>Takes one of each booster. A refusal is an <see cref="InvalidOperationException"/>; after any other error the outcome is unknown.</summary>
    /// <param name="requestID">A request that was carried out before takes nothing again, so who got no answer may repeat it, also in a later run.</param>
    public abstract Task ConsumeBoosters(IReadOnlyList<string> boosterIDs, string? requestID = null);

    /// <summary>The gift that comes with a booster's unlock; it is given once.</summary>
    public abstract Task GrantUnlockBoosters(string boosterType, int level, int amount);

    public virtual int GetBoosterCount(string boosterID) => FindBooster(boosterID)?.Count ?? 0;

    /// <summary>The default date for a booster that is not unlimited.</summary>
    public virtual DateTime GetBoosterUnlimitedEndTime(string boosterID) => FindBooster(boosterID)?.UnlimitedEndDate ?? default;

    IPlayerBoosterItem? FindBooster(string boosterID) => PlayerData.Boosters.FirstOrDefault(booster => booster.BoosterID == boosterID);
}
