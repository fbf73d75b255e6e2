using System.Text.Json.Serialization;
using Lumavale.Backend;
using Lumavale.Outside.Analytics;

namespace Lumavale.LevelFlow;

/// <summary>
/// The player's lives. Their number is not stored. Each spent life leaves the time at which it comes back, one after another, and the number follows from the
/// clock. Reading it may change the record, which the owner of the record saves.
/// </summary>
public class Lives
{
    /// <summary>The times at which lives come back, in Unix seconds, the earliest first.</summary>
    [JsonPropertyName("rechargeTimeStamps")]
    public virtual List<long> RechargeTimeStamps { get; } = [];

    /// <summary>Lives above the maximum. They are spent first and never come back.</summary>
    [JsonPropertyName("extraLives")]
    public virtual int ExtraLives { get; set; }

    /// <summary>Negative when the maximum was lowered while lives were recharging.</summary>
    [JsonIgnore]
    public int LifeCount
    {
        get
        {
            CleanRechargeTimes();
            return Settings.MaxRechargeableLives - RechargeTimeStamps.Count + ExtraLives;
        }
    }

    /// <summary>True also for a negative count: a change of the settings must not lock the player out.</summary>
    [JsonIgnore]
    public bool HasLives => LifeCount != 0 || HasInfiniteLives;

    [JsonIgnore]
    public bool HasInfiniteLives => InfiniteLivesTimeRemaining > TimeSpan.Zero;

    [JsonIgnore]
    public virtual TimeSpan InfiniteLivesTimeRemaining => TimeSpan.Zero;

    [JsonIgnore]
    public bool Recharging => RechargeTimeStamps.Count > 0;

    /// <summary>The record of <see cref="OfflineMatch3API"/> holds this, too, but nothing reads it there.</summary>
    public bool LivesFull => LifeCount >= Settings.MaxRechargeableLives;

    [JsonIgnore]
    public TimeSpan TimeBeforeRecharge
    {
        get
        {
            CleanRechargeTimes();
            if (!Recharging) return TimeSpan.Zero;
            var left = TimeUtils.FromUnixSeconds(RechargeTimeStamps[0]) - UtcNow;
            return left > TimeSpan.Zero ? left.Value : TimeSpan.Zero;
        }
    }

    static BaseMatch3Settings Settings => BaseMatch3Settings.Instance;

    static TimeSpan RechargeTime => TimeSpan.FromSeconds(Settings.LifeRechargeTime);

    static DateTime UtcNow => Service.Get<IGameMatch3Service>().Match3Api.GetUTCTime();

    public void ConsumeLife()
    {
        if (LifeCount == 0) throw new InvalidOperationException("Attempt to consume lives when user currently has 0 lives");
        if (ExtraLives > 0)
        {
            ExtraLives--;
            return;
        }
        var stamps = RechargeTimeStamps;
        var now = UtcNow;
        var back = now + RechargeTime;
        try
        {
            if (stamps.Count > 0)
            {
                var next = DateTimeOffset.FromUnixTimeSeconds(stamps[^1]).UtcDateTime + RechargeTime;
                if (next > back) back = next;
            }
        }
        catch (ArgumentOutOfRangeException error)
        {
            string message = "Failed to parse user lives date time when consuming life, treating as current date instead: " + error;
            EngineLog.Error(message);
            Reporting.AppPlatform.RecordException(new Exception(message));
        }
        stamps.Add(TimeUtils.ToUnixSeconds(back));
        // Before the server's clock is known, QVLives.CleanRechargeTimes removes nothing.
        stamps.RemoveAll(stamp => TimeUtils.FromUnixSeconds(stamp) is not { } time || time < now);
        CleanRechargeTimes();
    }

    /// <summary>Gives back the life that would come back last; false when none is still to come.</summary>
    public bool TryRechargeLife(DateTime utcNow = default) => PlayerData.Lives.TryRecharge(RechargeTimeStamps, utcNow == default ? UtcNow : utcNow);

    /// <summary>Gives the player exactly the maximum.</summary>
    public void ResetLives()
    {
        ExtraLives = 0;
        RechargeTimeStamps.Clear();
    }

    /// <summary>Removes times that are past or unreadable. Brings forward times that lie too far ahead, as after a clock was set back.</summary>
    public virtual void CleanRechargeTimes()
    {
        var stamps = RechargeTimeStamps;
        if (stamps.Count == 0) return;
        var now = UtcNow;
        for (int i = 0; i < stamps.Count; i++)
        {
            if (TimeUtils.FromUnixSeconds(stamps[i]) is not { } current || now >= current)
            {
                stamps.RemoveAt(i);
                i--;
                continue;
            }
            var previous = i == 0 ? now : TimeUtils.FromUnixSeconds(stamps[i - 1])!.Value;
            if (current - previous > RechargeTime + TimeSpan.FromMinutes(1)) stamps[i] = TimeUtils.ToUnixSeconds(previous + RechargeTime);
        }
    }
}
