namespace Lumavale.Match3;

/// <summary>Measures the distance to its goal by the shortest way off the floor, around walls, instead of straight down.</summary>
public class GravityCollectibleComplex_TileArchetype : GravityCollectible_TileArchetype
{
    /// <summary>A position, and the steps from the start to it.</summary>
    readonly record struct Node(BoardPosition Position, int FScore);

    // All steps cost the same, so positions are met in the order of their distance.
    protected override int GetTileGoalDistance(Tile tile, BoardState board, int requiredCount)
    {
        var open = new Queue<Node>([new(tile.Position, 0)]);
        var met = new HashSet<BoardPosition> { tile.Position };
        while (open.TryDequeue(out var node))
        {
            if (board.Positioning.GetCellAtPosition(node.Position, mustHoldTiles: true) == null) return node.FScore;
            foreach (var direction in DirectionUtils.Directions)
            {
                var next = DirectionUtils.AddDirection(node.Position, direction);
                if (!board.Positioning.IsWallAtDirection(node.Position, direction) && met.Add(next)) open.Enqueue(new(next, node.FScore + 1));
            }
        }
        EngineLog.Error("Failed to find path for complex gravity collectible");
        return 0;
    }
}
