namespace Lumavale.Match3;

/// <summary>
/// When the board has come to rest after a move, each closed loop of belts carries its tiles one belt on, whatever holds them. The first belt that has
/// a tile moves the whole loop.
/// </summary>
public class ConveyorBelt_CellArchetype : CellArchetype<ConveyorBelt_Cell>
{
    /// <summary>Bus message: a loop moves.</summary>
    public const string ConveyorBeltMove = "ConveyorBeltMove";

    /// <summary>The belt that takes what comes to this place: the one that lies there, or the one behind a teleporter.</summary>
    public static ConveyorBelt_Cell? GetNextConveyorBelt(BoardState board, BoardPosition testPosition, int cellZ) =>
        !board.Tiles.Contains(testPosition) ? null : board.Cells[new CellPosition(testPosition, cellZ)] switch
        {
            ConveyorBeltTeleport_Cell teleporter => teleporter.OutputBelt,
            ConveyorBelt_Cell belt when board.Positioning.CellCanAcceptTile(testPosition) => belt,
            _ => null,
        };

    protected override void OnCellRestAfterMove(ConveyorBelt_Cell cell, BoardState board)
    {
        if (!ConveyorCanMove(cell, board)) return;
        var carriedTile = board.Tiles[cell.BoardPosition];
        var belt = cell;
        while (belt.LastMoveTick != board.TickCount)
        {
            belt.LastMoveTick = board.TickCount;
            var next = Follow(belt, board)!;
            var target = next.BoardPosition;
            var displacedTile = board.Tiles[target];
            board.Tiles[target] = carriedTile;
            if (carriedTile != null)
            {
                carriedTile.Position = target;
                carriedTile.FallDirty = true;
                string animation = target == belt.Ahead ? BoardAnimations.TileShiftPosition : BoardAnimations.TileConveyorTeleport;
                carriedTile.RunAnimation(new(animation, carriedTile, TargetPos: target), null, board);
            }
            belt = next;
            carriedTile = displacedTile;
        }
        board.Fire(ConveyorBeltMove, this);
    }

    /// <summary>
    /// True when the belt has a tile, has not moved in this tick, and is part of a closed loop. Throws when it only leads into a loop, which is a mistake
    /// in the level.
    /// </summary>
    static bool ConveyorCanMove(ConveyorBelt_Cell cell, BoardState board)
    {
        if (cell.LastMoveTick == board.TickCount || board.Tiles[cell.BoardPosition] == null) return false;
        HashSet<ConveyorBelt_Cell> visited = [];
        for (var belt = Follow(cell, board); belt != null; belt = Follow(belt, board))
        {
            if (belt == cell) return true;
            if (!visited.Add(belt))
                throw new InvalidOperationException($"Invalid conveyor loop layout, check near cell ({belt.Position.X}, {belt.Position.Y})");
        }
        return false;
    }

    static ConveyorBelt_Cell? Follow(ConveyorBelt_Cell belt, BoardState board) => GetNextConveyorBelt(board, belt.Ahead, belt.Position.Layer);
}
