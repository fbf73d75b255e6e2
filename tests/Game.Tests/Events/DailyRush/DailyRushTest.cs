using Lumavale.LevelFlow;
using Lumavale.Outside;

namespace Lumavale.Events;

/// <summary>A player on the first day of the daily rush, a Monday. Its first set asks for a win, then for 25 roses with a bonus behind them.</summary>
public abstract class DailyRushTest : LevelFlowTest
{
    protected DailyRushTest() => RunOnly<DailyRushEventScriptable>();

    protected static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    protected static DailyRushPlayerData Record => Rush.TypedPlayerEventData;

    protected static void StartFirstDay(int level = 9)
    {
        Start(level, coins: 1000);
        StepUntilIdle();
    }

    /// <summary>As a won level does.</summary>
    protected static void Score(int points = 1000)
    {
        Rush.AddPoints(points);
        Rush.ApplyTemporaryPoints(saveImmediate: true);
    }

    protected static void StepUntilSaved()
    {
        StepUntil(() => !Rush.IsClaiming);
        Step(60);
    }

    protected static void ComeBackAfter(double days)
    {
        OutsideWorld.UtcNow += TimeSpan.FromDays(days);
        Restart();
    }
}
