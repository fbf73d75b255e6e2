using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

/// <summary>Clear tiles of given kinds. The kind says what counts: a match or removal, each hit, or only what its rules hand over.</summary>
public sealed class CollectTiles_Goal : ComparableGoal<CollectTiles_Goal.TargetTile, BaseTileArchetype>
{
    public record struct TargetTile(BaseTileArchetype? TileArchetype, int RequiredCount) : ITargetInterface
    {
        public readonly string TargetIdentifier => TileArchetype?.ToString() ?? "NULL";

        public readonly string TargetName => TileArchetype?.Name ?? "NULL";

        /// <summary>Reads the kind's key and the number: "kinds/box/box 12".</summary>
        public static TargetTile Parse(string text)
        {
            var (kind, count) = ITargetInterface.Split(text);
            return new(Assets.Load<BaseTileArchetype>(kind), count);
        }

        public override readonly string ToString() => $"{TileArchetype?.Name}: x{RequiredCount}";
    }

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions)
    {
        if (!HasGoalPositions) return;
        foreach (var tile in board.AllTiles)
        {
            if (tile is { State: TileState.AtRest, Removed: false, SimaltaniousHomingTargets: > 0 } && IsPending(tile.TileArchetype))
                tile.TileArchetype.GetGoalDestroyPositions(tile, board, positions);
        }
    }

    public override GoalTarget? GetTarget(Tile tile) => GetTarget(tile.TileArchetype);

    public GoalTarget? GetTarget(BaseTileArchetype? kind) => Enabled ? FindTarget(kind) : null;

    public override GoalTarget? GetTargetOfRemoved(Tile tile) =>
        tile is { GoalCollectable: true, TileArchetype: { CollectGoalWhenDamaged: false, CollectGoalWhenRemoved: true } } ? GetTarget(tile) : null;

    public override void CollectTile(Tile tile)
    {
        if (tile.GoalCollectable) Count(tile.TileArchetype, tile);
    }

    public override void OnTileDamaged(Tile tile)
    {
        if (tile.TileArchetype.CollectGoalWhenDamaged) CollectTile(tile);
    }

    public override bool GoalAtPosition(BoardState board, BoardPosition position) =>
        board.Positioning.TryGetTileAtPosition(position, out var tile) && TileRequired(tile, ignoreCompleted: false);

    public override bool TileRequired(Tile tile, bool ignoreCompleted) => IsRequired(tile.TileArchetype, ignoreCompleted);

    public override void UpgradeGoals(ILevelTileCell fromCell, BaseFactory toFactory, Match3Level level)
    {
        if (toFactory is TileFactory && fromCell.Factory is TileFactory from) UpgradeTargets(from.TileArchetype, fromCell, toFactory, level);
    }

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount)
    {
        if (factory is not TileFactory { HasTileArchetype: true } tiles) throw new ArgumentException($"Invalid factory type! {factory as TileFactory}");
        return AddToTargets(tiles.TileArchetype, amount);
    }

    public override string ToString() => "-Collect Tiles Goal- " + base.ToString();

    protected override bool TryGetSort(TargetTile target, [MaybeNullWhen(false)] out BaseTileArchetype sort)
    {
        sort = target.TileArchetype;
        return sort != null;
    }

    protected override int GetSortHash(BaseTileArchetype sort) => LayoutHash.Of(sort.Name);

    protected override IGoalTargetObject CreateTargetObject(BaseTileArchetype sort, BoardState board) => new KindTargetObject(sort);

    protected override int GetHiddenCount(TargetTile target, BoardState board) => target.TileArchetype!.CreateHiddenCount(board);

    // Once enough tiles are found, each further column adds only its first one.
    protected override int MeasureDistance(BaseTileArchetype sort, BoardState board, int required)
    {
        if (required < 1) return 0;
        int distance = 0;
        int foundCount = 0;
        for (int x = 0; x < board.Tiles.Width; x++)
        {
            for (int y = 0; y < board.Tiles.Height; y++)
            {
                if (board.Tiles[x, y] is not { } tile || tile.TileArchetype != sort || tile.Position != (x, y)) continue;
                distance += sort.GetGoalDistance(tile, board, required);
                foundCount++;
                if (foundCount >= required || sort.HasSharedGoalDistance) break;
            }
        }
        return foundCount == 0 && sort.CanUseGoalCountAsDistance ? required : distance;
    }

    protected override TargetTile CreateTarget(BaseTileArchetype? sort, int requiredCount, TargetTile earlier) => new(sort, requiredCount);

    protected override void WriteSort(Stream stream, BinarySerializeData data, BaseTileArchetype? sort) => data.WriteNullableReference(stream, sort);

    protected override BaseTileArchetype? ReadSort(Stream stream, BinarySerializeData data) => data.ReadNullableReference<BaseTileArchetype>(stream);
}
