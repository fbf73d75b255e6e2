using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>Counts the race's pieces in a level, and turns them into points when it is won. There is one for as long as the game runs.</summary>
public sealed class RaceEventMatch3Observer
{
    readonly RaceEventScriptable raceEvent;
    readonly RaceEventMatch3EffectPooler effects;
    /// <summary>While it is false, pieces are counted, but bring nothing.</summary>
    bool canGainPoints;
    int lastLevelGained;

    public RaceEventMatch3Observer(RaceEventScriptable raceEvent, RaceEventMatch3EffectPooler effects)
    {
        this.raceEvent = raceEvent;
        this.effects = effects;
        EventManager.Listen<TileDestroyedEvent>(TileDestroyed);
        EventManager.Listen<TileMatchEvent>(TileMatch);
        EventManager.Listen<Match3BoardCreated>(BoardCreated);
        EventManager.Listen<LevelCompleteEvent>(LevelComplete);
        EventManager.Listen<Match3ProductGain>(OnProductGain);
    }

    public event Action<int>? OnPreGainedPoints;

    public int TemporaryPoints { get; private set; }

    public int LastLevelMultiplier { get; private set; } = 1;

    /// <summary>Number of pieces, not of points, in the level in play or, after a win, in the level that was won.</summary>
    public int LastLevelGained => lastLevelGained != 0 ? lastLevelGained : TemporaryPoints;

    bool Counts(TileColour colour) => raceEvent.Data is { EventIsActive: true } data && colour == data.RequiredColour && LevelPoints.Match3GameActive();

    void BoardCreated()
    {
        TemporaryPoints = 0;
        lastLevelGained = 0;
        canGainPoints = raceEvent.EventState == IRaceEvent.EventStates.Active;
        effects.Cleanup();
        if (canGainPoints) effects.BoardCreated();
    }

    void TileMatch(object sender, TileMatchEvent match)
    {
        if (!Counts(match.TileColour)) return;
        TemporaryPoints += match.TileCount;
        effects.TileMatch(match);
    }

    /// <summary>Counts a piece that was hit. Those of a match count in <see cref="TileMatch"/>.</summary>
    void TileDestroyed(object sender, TileDestroyedEvent destroyed)
    {
        if (destroyed.Tile is not StandardColour_Tile piece || !Counts(piece.Colour)) return;
        TemporaryPoints++;
        effects.TileDestroyed(destroyed);
    }

    void LevelComplete(object sender, LevelCompleteEvent end)
    {
        var data = raceEvent.Data;
        var racers = raceEvent.AIBehaviour;
        if (!data.EventIsActive || !canGainPoints) return;
        if (end.CompleteState != Match3GameState.GameWon || TemporaryPoints == 0) return;
        LastLevelMultiplier = LevelPoints.MultiplierOf(end.Level.Difficulty);
        OnPreGainedPoints?.Invoke(TemporaryPoints * LastLevelMultiplier);
        data.RacePoints += TemporaryPoints * LastLevelMultiplier;
        if (!data.LifetimeSeenFirstPointsPopup)
        {
            data.LifetimeSeenFirstPointsPopup = true;
            raceEvent.autoShowFlag = true;
        }

        long now = RealtimeEventService.CurrentUTCDateTimeInternal.Ticks;
        racers.AddActiveProgress(ref data.SavedScores, end.Level.Difficulty, racers.GetSegment(), raceEvent.CurrentGoal, now, data.StartedEvents);
        raceEvent.QueueEventSave();
        lastLevelGained = TemporaryPoints;
        TemporaryPoints = 0;
        effects.Cleanup();
    }

    void OnProductGain(object sender, Match3ProductGain gain)
    {
        if (canGainPoints && Service.TryGet<IQVAnalyticsService>() is { } analytics)
            gain.GainProducts.Add(analytics.ProductFromCurrency(RaceEventScriptable.Currency, VirtualCurrencyKind.GRIND, LastLevelGained));
    }
}
