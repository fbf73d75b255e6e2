namespace Lumavale.Match3;

/// <summary>The bottles of a colour drink its pieces as these are cleared anywhere, one bottle after the other. A full one fires and is gone.</summary>
public class SodaBottle_TileArchetype : TileArchetype<SodaBottle_Tile>
{
    /// <summary>Animation of a bottle that is about to burst; the rules wait for its end.</summary>
    public const string ANIM_EVENT_DESTROY_BUILD_UP = "ANIM_EVENT_DESTROY_BUILD_UP";

    public const string ANIM_EVENT_DESTROY_EXPLODE = "ANIM_EVENT_DESTROY_EXPLODE";

    /// <summary>True when it is the bottle's turn to drink.</summary>
    public static bool IsHighestPriority(SodaBottle_Tile tile, BoardState board) => IsHighestPriority(tile.Priority, tile.Colour, board);

    /// <summary>True when it is the turn of the bottles with this priority.</summary>
    public static bool IsHighestPriority(int priority, TileColour colour, BoardState board)
    {
        int? first = null;
        foreach (var tile in board.TilesInPlay)
            if (tile is SodaBottle_Tile { CollectablesRemaining: > 0 } bottle && bottle.Colour == colour)
                first = Math.Min(first ?? int.MaxValue, bottle.Priority);
        return first == priority;
    }

    /// <summary>
    /// Counts the pieces that the bottles before each one need. Bottles of one priority drink together, so only the largest of them counts. Bottles of later
    /// sections don't count for bottles of the first section.
    /// </summary>
    public override void OnBoardSpawned(BoardState board)
    {
        foreach (var bottle in Bottles(board))
        {
            bool isInPlay = board.IsInPlay(bottle.Position);
            bottle.TotalAdditionalTiles = Bottles(board)
                .Where(other => other.Colour == bottle.Colour && other.Priority < bottle.Priority)
                .Where(other => !isInPlay || board.IsInPlay(other.Position))
                .GroupBy(other => other.Priority).Sum(group => group.Max(other => other.MaxHealth));
        }
    }

    /// <summary>Counts only the bottle of each colour that lacks most pieces, even where the bottles drink one after the other.</summary>
    public override int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        int distance = Bottles(board).GroupBy(bottle => bottle.Colour).Sum(group => group.Max(bottle => bottle.CollectablesRemaining));
        if (includeMultiplier) distance = (int)MathF.Ceiling(distance * DifficultyMultiplier);
        return AddDistance(distance, distances);
    }

    protected override void OnTileTick(SodaBottle_Tile tile, BoardState board)
    {
        if (tile.CollectablesRemaining <= 0 || !IsHighestPriority(tile, board)) return;
        // The counter runs from the start of the level: what earlier bottles did not need is there when this one's turn comes.
        int remaining = tile.TotalCollectedTiles - board.GetCounter(ColourCounters.Destroyed(tile.Colour));
        if (tile.CollectablesRemaining <= remaining) return;
        tile.CollectablesRemaining = remaining;
        if (remaining < 1) board.Start(DestroySodaBottle(tile, board));
    }

    static IEnumerable<SodaBottle_Tile> Bottles(BoardState board) => board.AllTiles.OfType<SodaBottle_Tile>();

    static async Task DestroySodaBottle(SodaBottle_Tile bottle, BoardState board)
    {
        try
        {
            await bottle.RunAnimationAsync(new(ANIM_EVENT_DESTROY_BUILD_UP, bottle), null, board);
            bottle.RunAnimation(new(ANIM_EVENT_DESTROY_EXPLODE, bottle), null, board);
            var timings = board.Animation.BoardView.AnimationSettings;
            board.Start(RocketDamage.DamageLineOfTiles(
                bottle.Direction, bottle.Position, board, timings.RowBombDamageSpreadSpeed, timings.RowBombTileFallDelay, destroyTileAndCell: true));
        }
        finally
        {
            bottle.DestroyTile(board);
        }
    }
}
