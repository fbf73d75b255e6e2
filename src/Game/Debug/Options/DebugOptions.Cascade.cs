/*
 * Puts the cascade event's points, starts and resets into the debug console. Setters write to the
 * event's record at once or only note a number, and hand the saving or adding to
 * RunOnDebuggerClose. The buttons that start the event or reset its data build a new record and
 * pass it to Replace instead.
 */
using Lumavale.Events;

namespace Lumavale.Debugging;

public sealed partial class DebugOptions
{
    const string Cascade = "Cascade";

    [Listed(Cascade, "Added when the console closes, as if won", Step = 10)]
    public int PointsToAdd
    {
        get;
        set
        {
            field = value;
            // AddCascadePoints reads both numbers only when it runs, so a multiplier changed after
            // the points still counts.
            RunOnDebuggerClose(AddCascadePoints);
        }
    }

    [Listed(Cascade, "Multiplies the points to add", Min = 1)]
    public int PointsMultiplier { get; set; } = 1;

    [Listed(Cascade, "Fewer points reopen claimed tiers", Step = 10)]
    public int CurrentCascadePoints
    {
        get => CascadeData.EventPoints;
        set
        {
            CascadeData.EventPoints = value;
            // Asked after the new points are stored. If the call returns 1, two tiers count as
            // reached: 4 claimed tiers drop to 2, while 1 claimed tier stays 1.
            int reachedTiers = CascadeEvent.GetClaimableRewardTier() + 1;
            CascadeData.ClaimedTiers = Math.Min(CascadeData.ClaimedTiers, reachedTiers);
            RunOnDebuggerClose(SetCascadePoints);
        }
    }

    static CascadeEventScriptable CascadeEvent => CascadeEventScriptable.Current;

    static CascadeEventPlayerData CascadeData => CascadeEvent.TypedPlayerEventData;

    [Listed(Cascade)]
    public void ResetCascadePoints() => CurrentCascadePoints = 0;

    [Listed(Cascade)]
    public Task ResetCascadeData() => Replace(CascadeEvent, new CascadeEventPlayerData());

    [Listed(Cascade, "Starts the event for three days, with paper planes")]
    public Task ForceStartAirplaneEvent() => StartCascade(CascadeEventTargetType.HomingTile);

    [Listed(Cascade, "Starts the event for three days, with diamonds")]
    public Task ForceStartDiamondEvent() => StartCascade(CascadeEventTargetType.BlueDiamondTile);

    static Task StartCascade(CascadeEventTargetType target) =>
        Replace(CascadeEvent, Started(new CascadeEventPlayerData { CascadeTarget = target }, TimeSpan.FromDays(3)));

    static Task SetCascadePoints()
    {
        CascadeEvent.DebugResetTempScoreCounter(); // a level in play counts from 0 again
        return CascadeEvent.SaveEventDataAsync();
    }

    Task AddCascadePoints()
    {
        int gained = PointsToAdd * PointsMultiplier;
        // Fired before the points are added: with 100 points, 30 to add and a multiplier of 2, it
        // carries 100 as the total and 60 as the gain, and the record then holds 160.
        EventManager.Fire(this, new CascadePointsAppliedEvent(CascadeData.EventPoints, gained, PointsMultiplier, PointsToAdd, User.Currency.Coins));
        CascadeData.EventPoints += gained;
        return Task.WhenAll(SetCascadePoints(), HandleEvents());
    }
}
