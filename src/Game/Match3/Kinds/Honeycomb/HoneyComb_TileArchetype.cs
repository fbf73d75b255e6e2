namespace Lumavale.Match3;

/// <summary>
/// Pours out its chain of honey when the level begins: over the combs of the same direction that stand in front of it, or else over the free floor there.
/// Each hit on the comb or its honey draws the whole chain in by one.
/// </summary>
public class HoneyComb_TileArchetype : Retracting_TileArchetype<HoneyComb_Tile>
{
    /// <summary>Counts a row of combs once, because it becomes one comb.</summary>
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        var step = DirectionUtils.GetDirectionVector(ValidateFactory<HoneyComb_TileFactory>(factory).Direction);
        // A level's Y grows upward, a board's downward.
        var behind = ((LevelTile)entry).Position + (-step.X, step.Y);
        bool continuesRow = level.Tiles.Any(other => other.Position == behind && other.Tile == factory);
        return new(typeof(CollectTiles_Goal), continuesRow ? 0 : 1, ContributionType.Standard, factory);
    }

    /// <summary>A comb with only one piece of honey left outside is the last choice of homing flyers.</summary>
    protected override int GetTileHealthPriority(HoneyComb_Tile tile, BoardState board) =>
        tile.CollectablesRemaining < 2 ? TilePriority.PRIORITY_NONE : base.GetTileHealthPriority(tile, board);

    protected override void OnTileSpawned(HoneyComb_Tile comb, BoardState board)
    {
        if (IsCombOfRow(-1)) return;
        int length = 0;
        while (IsCombOfRow(length + 1)) length++;
        if (length == 0)
            while (TakesHoney(length + 1)) length++;

        for (int steps = 1; steps <= length; steps++)
        {
            board.Tiles[comb.Along(steps)]?.Remove();
            board.PlaceTile(comb.HoneyTileFactory.CreateTile(comb.Along(steps), comb, steps == length));
        }
        comb.CollectablesRemaining = length;
        comb.CollectablesTotal = length;

        bool IsCombOfRow(int steps) =>
            board.Positioning.TryGetTileAtPosition(comb.Along(steps), out var tile) && tile is HoneyComb_Tile other && other.Direction == comb.Direction;

        bool TakesHoney(int steps)
        {
            var position = comb.Along(steps);
            if (!board.Positioning.CellCanAcceptTile(position)) return false;
            return board.Tiles[position] switch
            {
                null => true,
                Honey_Tile honey => honey.HoneyCombTileId == 0,
                var other => steps == 1 && board.GivesWay(other),
            };
        }
    }

    /// <summary>Each matched piece beside the comb itself is one hit.</summary>
    protected override void OnTileMatchedAdjacent(HoneyComb_Tile comb, Tile matchedTile, TileMatch match, BoardState board)
    {
        foreach (var matched in match.Tiles)
            foreach (var position in comb.Covered)
                if (matched.IsAdjacent(position)) comb.Damage(1, board);
    }

    protected override Task Retract(HoneyComb_Tile comb, BoardState board)
    {
        var shift = MoveHoneyCombTiles(comb, board);
        comb.CollectablesRemaining--;
        return Task.WhenAll(shift, comb.RunAnimationAsync(new(BoardAnimations.TileCollected, comb), null, board));
    }

    static Task MoveHoneyCombTiles(HoneyComb_Tile comb, BoardState board)
    {
        var chain = new Honey_Tile[comb.CollectablesRemaining];
        for (int i = 0; i < chain.Length; i++)
            chain[i] = board.Tiles[comb.Along(i + 1)] as Honey_Tile ?? throw new InvalidOperationException("could not find tile to move");

        var farEnd = new HeldCells(board);
        farEnd.Add(board.Positioning.GetCellAtPosition(chain[^1].Position));
        var moves = new Task[chain.Length];
        for (int i = 0; i < chain.Length; i++)
        {
            var honey = chain[i];
            board.Tiles[honey.Position] = null;
            if (i == 0) honey.Remove();
            else
            {
                honey.Position = comb.Along(i);
                board.Tiles[honey.Position] = honey;
            }
            moves[i] = honey.RunAnimationAsync(new(BoardAnimations.TileShiftPosition, honey, TargetPos: comb.Along(i)), null, board);
        }
        return farEnd.ReleaseAfter(Task.WhenAll(moves));
    }
}
