using Lumavale.LevelFlow;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>The points that this level would have brought the race.</summary>
public sealed class RaceLoss : LossBlock
{
    public required UILocLabelBase racePointsLabel;

    public override LossKind Kind => LossKind.Race;

    public override LocSubstring? TryShow()
    {
        if (RealtimeEventService.Find<RaceEventScriptable>() is not { EventState: IRaceEvent.EventStates.Active, TemporaryPoints: not 0 } race) return null;
        int multiplier = LevelPoints.MultiplierOf(Service.Get<GameSpecificMatch3Service>().BoardController!.Level.Difficulty);
        racePointsLabel.Set("Item_Count", [LocSubstring.Number(race.TemporaryPoints * multiplier)]);
        return new LocSubstring(race.CurrentThemeInfo?.LosePointsLoc ?? new LocID("Lose_RacePoints"));
    }
}
