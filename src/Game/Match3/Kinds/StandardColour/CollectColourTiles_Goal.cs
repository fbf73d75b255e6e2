namespace Lumavale.Match3;

/// <summary>Collect a number of pieces of given colours, by a match or in any other way.</summary>
public sealed class CollectColourTiles_Goal : ComparableGoal<CollectColourTiles_Goal.TargetTile, TileColour>
{
    /// <param name="HiddenRequiredCount">Pieces that are needed as well but are not on the board yet.</param>
    public record struct TargetTile(TileColour Colour, int RequiredCount, int HiddenRequiredCount = 0) : ITargetInterface
    {
        public readonly string TargetIdentifier => Colour.ToString();

        public readonly string TargetName => Colour.ToString();

        /// <summary>Reads a target such as "Red 15".</summary>
        public static TargetTile Parse(string text)
        {
            var (colour, count) = ITargetInterface.Split(text);
            return new(TextValue.ReadName<TileColour>(colour), count);
        }

        public override readonly string ToString() => $"{Colour}: x{RequiredCount}";
    }

    /// <summary>A colour that a goal counts. <c>TargetArchetype</c> is the kind of the coloured pieces; null when the level has none.</summary>
    public sealed record TargetTileObject(TileColour Colour, BaseArchetype? TargetArchetype) : IGoalTargetObject
    {
        public string TargetName => Colour.ToString();

        public string CollectedEvent => "StandardColourGoalCollected";
    }

    public override void OnLevelStart(BoardState board)
    {
        if (!Started) base.OnLevelStart(board);
    }

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions)
    {
        if (!HasGoalPositions) return;
        foreach (var tile in board.AllTiles)
        {
            if (tile.State != TileState.AtRest || tile.Removed) continue;
            bool isWanted = tile switch
            {
                StandardColour_Tile coloured => IsPending(coloured.Colour),
                MixingPot_Tile pot => IsPending(pot.SpawnColour) && MixingPot_TileArchetype.CanMix(board, pot.SpawnColour),
                _ => false,
            };
            if (isWanted) positions.Add(new(tile.Position, Priority: 0));
        }
    }

    public override GoalTarget? GetTarget(Tile tile) => tile is StandardColour_Tile coloured ? GetTarget(coloured.Colour) : null;

    public GoalTarget? GetTarget(TileColour colour) => Enabled ? FindTarget(colour) : null;

    public override GoalTarget? GetTargetOfRemoved(Tile tile) => tile.GoalCollectable ? GetTarget(tile) : null;

    public override bool GoalAtPosition(BoardState board, BoardPosition position) =>
        board.Positioning.TryGetTileAtPosition(position, out var tile) && TileRequired(tile, false);

    public override bool TileRequired(Tile tile, bool ignoreCompleted) =>
        tile is StandardColour_Tile coloured && IsRequired(coloured.Colour, ignoreCompleted);

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount) => factory switch
    {
        // Nobody knows which colour these will give, so no goal can count on it.
        RandomColour_TileFactory or Wildcard_TileFactory => null,
        StandardColour_TileFactory coloured => AddToTargets(coloured.Colour, amount),
        _ => throw new ArgumentException("Invalid factory type! Expected StandardColour_TileFactory"),
    };

    /// <summary>Makes the same goal with other targets.</summary>
    public CollectColourTiles_Goal MakeCopy(IEnumerable<TargetTile> targets) => new() { Enabled = Enabled, Targets = [.. targets] };

    public override string ToString() => "-Collect Colour Tiles Goal- " + base.ToString();

    protected override bool TryGetSort(TargetTile target, out TileColour sort)
    {
        sort = target.Colour;
        return true;
    }

    protected override int GetSortHash(TileColour sort) => (int)sort;

    protected override IGoalTargetObject CreateTargetObject(TileColour sort, BoardState board) =>
        new TargetTileObject(sort, board.UniqueArchetypesOnBoard.FirstOrDefault(kind => kind is StandardColour_TileArchetype));

    protected override int GetHiddenCount(TargetTile target, BoardState board) => target.HiddenRequiredCount;

    protected override TargetTile CreateTarget(TileColour sort, int requiredCount, TargetTile earlier) =>
        new(sort, requiredCount, earlier.HiddenRequiredCount);

    protected override void WriteSort(Stream stream, BinarySerializeData data, TileColour sort) => MemoryStreamHelper.WriteByteSafe(stream, (int)sort);

    protected override TileColour ReadSort(Stream stream, BinarySerializeData data) => MemoryStreamHelper.ReadEnum<TileColour>(stream);
}
