using System.Numerics;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

// Counts in a level. Only a win adds the points to the record, with the multiplier of the level's difficulty.
public sealed partial class CascadeEventScriptable
{
    int previousScoreCounter;
    /// <summary>Null while there is no board.</summary>
    Match3PointFlyouts? flyouts;

    /// <summary>Points of the level in play, without its multiplier.</summary>
    public int TemporaryScoreCounter { get; private set; }

    /// <summary>Points of the level in play or, after a win, of the level that was won.</summary>
    public int LastLevelScoreCounter => Math.Max(TemporaryScoreCounter, previousScoreCounter);

    public int NewTotalScoreCounter => Record.EventPoints + TemporaryScoreCounter;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    public override Task InitializeEventAsync()
    {
        EventManager.Listen<HomingCreatedEvent>((_, created) => PowerupCreatedCallback(created.Tile));
        EventManager.Listen<TileDestroyedEvent>(TileDestroyed);
        EventManager.Listen<TileMatchEvent>(TileMatch);
        EventManager.Listen<DiscoBallCreateBombEvent>(OnDiscoBallReplace);
        EventManager.Listen<Match3BoardCreated>(BoardCreated);
        EventManager.Listen<LevelBoardDestroyedEvent>(BoardDestroyed);
        EventManager.Listen<LevelCompleteEvent>(LevelComplete);
        return Task.CompletedTask;
    }

    public void DebugResetTempScoreCounter() => TemporaryScoreCounter = 0;

    static Vector2 PlaceOf(Tile tile) => Match3.BoardUI!.BoardToWorldPosition(tile.Position);

    /// <summary>Adds the points if this instance counts <paramref name="target"/>. Returns what shows them; null when they don't count or there is no board.</summary>
    Match3PointFlyouts? Count(CascadeEventTargetType target, int points)
    {
        if (!IsRunning || Record.CascadeTarget != target || !LevelPoints.Match3GameActive()) return null;
        TemporaryScoreCounter += points;
        return Match3.BoardUI != null ? flyouts : null;
    }

    void TileMatch(object sender, TileMatchEvent match)
    {
        if (match.TileColour == TileColour.Blue)
            Count(CascadeEventTargetType.BlueDiamondTile, match.TileCount)?.ShowPointGain([.. match.Tiles.Select(PlaceOf)], match.TileCount);
    }

    /// <summary>Counts pieces that are hit. Those of a match count in <see cref="TileMatch"/>.</summary>
    void TileDestroyed(object sender, TileDestroyedEvent destroyed)
    {
        if (destroyed.Tile is not StandardColour_Tile { Colour: TileColour.Blue } || Count(CascadeEventTargetType.BlueDiamondTile, 1) is not { } shown) return;
        if (destroyed.DestroySource is Bomb_Tile { BombType: BombType.Large } bomb)
            shown.Gather(PlaceOf(bomb), bomb, () => Wait.Until(() => flyouts != shown || bomb is { State: TileState.Destroyed, Animating: false }).AsTask());
        else shown.Gather(destroyed.TilePosition.AsVector2()); // already a place in the world
    }

    void PowerupCreatedCallback(Tile plane) => Count(CascadeEventTargetType.HomingTile, 1)?.ShowPointGain(PlaceOf(plane), 1);

    void OnDiscoBallReplace(object sender, DiscoBallCreateBombEvent replaced)
    {
        if (Match3.BoardUI != null && replaced.CreatedTile is Bomb_Tile { BombType: BombType.Homing }) PowerupCreatedCallback(replaced.CreatedTile);
    }

    void LevelComplete(object sender, LevelCompleteEvent level)
    {
        if (!IsRunning || level.CompleteState != Match3GameState.GameWon || TemporaryScoreCounter == 0) return;
        int count = TemporaryScoreCounter;
        int multiplier = LevelPoints.MultiplierOf(level.Level.Difficulty);
        EventManager.Fire(this, new CascadePointsAppliedEvent(Record.EventPoints, count * multiplier, multiplier, count, ServerService.User.Currency.Coins));
        Record.EventPoints += count * multiplier;
        previousScoreCounter = count;
        TemporaryScoreCounter = 0;
        QueueEventSave();
    }

    void BoardCreated()
    {
        BoardDestroyed();
        previousScoreCounter = 0;
        TemporaryScoreCounter = 0;
        if (IsRunning) flyouts = new(GetCurrentEventData().gainPtsObject, PNL_Match3.Instance.CascadePointsContainer);
    }

    void BoardDestroyed()
    {
        flyouts?.Cleanup();
        flyouts = null;
    }
}
