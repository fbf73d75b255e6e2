namespace Lumavale.Match3;

/// <summary>The rules of all coloured pieces: where a large match stood they leave a power-up, and the board counts them by colour.</summary>
public abstract class StandardColour_Base_TileArchetype<T> : TileArchetype<T> where T : StandardColour_Tile
{
    public TileFactory? HomingBombFactory { get; set; }

    public TileFactory? LargeBombFactory { get; set; }

    public TileFactory? VerticalRowBombFactory { get; set; }

    public TileFactory? HorizontalRowBombFactory { get; set; }

    public TileFactory? DiscoBallBombFactory { get; set; }

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectColourTiles_Goal), 1, ContributionType.MoreThanNeeded, factory);

    protected override string GetTileCode(T tile)
    {
        string code = tile.Colour == TileColour.Purple ? "pr" : tile.Colour.ToString()[..1].ToLowerInvariant();
        return tile.State is TileState.Matched or TileState.Destroyed ? code + "*" : code;
    }

    /// <summary>Counts the piece. If the match leaves a power-up at its position, it also makes that.</summary>
    protected override void OnTileMatched(T tile, TileMatch match, BoardState board)
    {
        CountCleared(tile, board);
        if (!match.MatchWillSpawnBooster || match.CreateNewTilePosition != tile.Position) return;
        var (factory, message) = ChoosePowerUp(match);
        board.Fire(message, this);
        if (factory == null) return;

        var powerUp = factory.CreateTile(tile.Position, board);
        board.Spawning.SpawnTile(powerUp);
        board.OnPowerupCreated(factory.Name, powerUp);
        board.Fire("BombCreated", this);
    }

    protected override void OnTileDestroyed(T tile, BoardState board)
    {
        base.OnTileDestroyed(tile, board);
        CountCleared(tile, board);
    }

    void CountCleared(T tile, BoardState board)
    {
        if (!board.FirstTick) board.AddCounter(ColourCounters.Destroyed(tile.Colour), 1);
        board.Fire(this, new AnimatedColourTileDestroyedEvent(tile.Position, tile.Colour, TileHealth: 0, tile));
    }

    // A rocket flies across the line that made it.
    (TileFactory? Factory, string Message) ChoosePowerUp(TileMatch match) => match switch
    {
        { MatchType: TileMatchType.Box, LargestRowLength: < 4 } => (HomingBombFactory, "HomingBombCreated"),
        { MatchType: TileMatchType.Box } => (LargeBombFactory, "LargeBombCreated"),
        { LargestRowLength: > 4 } => (DiscoBallBombFactory, "RainbowBombCreated"),
        { MatchType: TileMatchType.HorizontalRow } => (VerticalRowBombFactory, "VerticalRowBombCreated"),
        { MatchType: TileMatchType.VerticalRow } => (HorizontalRowBombFactory, "HorizontalRowBombCreated"),
        // A square that one short row crosses. Its type is MultiRow, not Box.
        { LargestRowLength: < 4, Rows.Length: 1 } => (HomingBombFactory, "HomingBombCreated"),
        _ => (LargeBombFactory, "LargeBombCreated"),
    };
}
