namespace Lumavale.Match3;

/// <summary>Hands out cakes for the goal that collects them.</summary>
public class PicnicBasket_TileArchetype()
    : PieceMaker_TileArchetype(BoardPendingTileCounter, AnimPicnicBasketHit, AnimPicnicBasketFullyFilled, AnimPicnicBasketTileReplace)
{
    public const string BoardPendingTileCounter = "PendingCakeCounter";
    public const string AnimPicnicBasketHit = "AnimPicnicBasketHit";
    public const string AnimPicnicBasketFullyFilled = "AnimPicnicBasketFullyFilled";
    public const string AnimPicnicBasketTileReplace = "AnimPicnicBasketTileReplace";

    public required TileFactory CakeTileFactory { get; set; }

    BaseTileArchetype Cake => CakeTileFactory.TileArchetype;

    public bool HasCakesToSpawn(BoardState board, bool ignorePending = false) => CakeSpawnsRemaining(board, ignorePending) > 0;

    /// <summary>How many more cakes the goal needs than there are; may be negative.</summary>
    /// <param name="ignorePending">True when cakes on their way do not count.</param>
    public int CakeSpawnsRemaining(BoardState board, bool ignorePending = false)
    {
        foreach (var goal in board.Goals)
            if (goal is CollectTiles_Goal tileGoal && tileGoal.GetTarget(Cake) is { } target) return CountLacking(target, board, ignorePending);
        return 0;
    }

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectTiles_Goal), Contribution, ContributionType.Infinite, CakeTileFactory);

    /// <summary>Counts the hits that will break the cakes still to come, and the hits that make the baskets bring them.</summary>
    public override int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        int cakeHits = (int)MathF.Round(Cake.DifficultyMultiplier * CakeTileFactory.StartingHealth * CakeSpawnsRemaining(board, ignorePending: true));
        if (distances != null) distances[Cake] = distances.GetValueOrDefault(Cake) + cakeHits;
        int basketHits = 0;
        foreach (var goal in board.Goals.OfType<CollectTiles_Goal>())
            if (goal.GetTarget(Cake) is { } target)
                basketHits += CountHits(CountLacking(target, board, ignorePending: false), FindMakers(board), includeMultiplier);
        return cakeHits + AddDistance(basketHits, distances);
    }

    protected override int CountWanted(MixingPot_Tile tile, BoardState board) => CakeSpawnsRemaining(board);

    protected override TileFactory GetPieceFactory(MixingPot_Tile tile) => CakeTileFactory;

    protected override void OnPiecePlaced(Tile piece, BoardState board) => piece.RunAnimation(new(BoardAnimations.TileLanded, piece), null, board);

    int CountLacking(GoalTarget target, BoardState board, bool ignorePending)
    {
        int lacking = target.MissingCount - (ignorePending ? 0 : board.GetCounter(BoardPendingTileCounter));
        foreach (var tile in board.TilesInPlay)
            if (tile.TileArchetype == Cake) lacking--;
        return lacking;
    }
}
