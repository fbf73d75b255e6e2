namespace Lumavale.Match3;

/// <summary>Makes pieces of its own colour for the goal that collects them.</summary>
public class MixingPot_TileArchetype()
    : PieceMaker_TileArchetype(BoardPendingMixingTileCounter, AnimMixingPotHit, AnimMixingPotFullyFilled, AnimMixingPotTileReplace)
{
    public const string BoardPendingMixingTileCounter = "PendingMixingPlace";
    public const string AnimMixingPotHit = "AnimMixingPotHit";
    public const string AnimMixingPotFullyFilled = "AnimMixingPotFullyFilled";
    public const string AnimMixingPotTileReplace = "AnimMixingPotTileReplace";

    public StandardColour_TileFactory[] ColourTileFactories { get; set; } = [];

    public static bool CanMix(BoardState board, TileColour colour, bool ignorePending = false) => HeartSpawnsRemaining(board, colour, ignorePending) > 0;

    /// <summary>How many more pieces of the colour the goal needs than there are; may be negative.</summary>
    /// <param name="ignorePending">True when pieces on their way do not count.</param>
    public static int HeartSpawnsRemaining(BoardState board, TileColour colour, bool ignorePending = false)
    {
        foreach (var goal in board.Goals)
        {
            if (goal is not CollectColourTiles_Goal colourGoal || colourGoal.GetTarget(colour) is not { } target) continue;
            return target.MissingCount - CountPieces(board, colour, withMatched: false) - (ignorePending ? 0 : board.GetCounter(BoardPendingMixingTileCounter));
        }
        return 0;
    }

    public StandardColour_TileFactory GetTileFactory(TileColour colour) => FindFactory(colour)
        ?? throw new InvalidOperationException($"No {nameof(StandardColour_TileFactory)} set on {nameof(MixingPot_TileArchetype)} for colour: {colour}");

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) => new(
        typeof(CollectColourTiles_Goal), Contribution, ContributionType.Infinite,
        FindFactory(ValidateFactory<MixingPot_TileFactory>(factory).SpawnColour) ?? throw new InvalidOperationException("Colour tile factory is missing!"));

    /// <summary>The hits that the pots need to make what the colour goals lack.</summary>
    public override int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        int hits = 0;
        foreach (var pots in FindMakers(board).GroupBy(pot => pot.SpawnColour))
        {
            int supplied = CountPieces(board, pots.Key, withMatched: true) + board.GetCounter(BoardPendingMixingTileCounter);
            foreach (var goal in board.Goals.OfType<CollectColourTiles_Goal>())
                if (goal.GetTarget(pots.Key) is { } target) hits += CountHits(target.MissingCount - supplied, pots, includeMultiplier);
        }
        return AddDistance(hits, distances);
    }

    protected override int CountWanted(MixingPot_Tile tile, BoardState board) => HeartSpawnsRemaining(board, tile.SpawnColour);

    protected override TileFactory GetPieceFactory(MixingPot_Tile tile) => GetTileFactory(tile.SpawnColour);

    protected override void OnPiecePlaced(Tile piece, BoardState board) => board.Fire(this, new PerfumeReplace());

    StandardColour_TileFactory? FindFactory(TileColour colour) => Array.Find(ColourTileFactories, factory => factory.Colour == colour);

    static int CountPieces(BoardState board, TileColour colour, bool withMatched)
    {
        int count = 0;
        foreach (var tile in board.TilesInPlay)
        {
            if (tile is not StandardColour_Tile piece || piece.Colour != colour) continue;
            if (withMatched || piece.State != TileState.Matched) count++;
        }
        return count;
    }
}
