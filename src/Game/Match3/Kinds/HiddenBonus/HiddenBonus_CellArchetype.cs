namespace Lumavale.Match3;

/// <summary>A hidden collectable that turns the pieces on it into power-ups, which go off at once. Obstacles and what a goal needs stay.</summary>
public class HiddenBonus_CellArchetype : HiddenCollectable_CellArchetype
{
    /// <summary>Factories of power-ups. Each place gets one of them, by chance.</summary>
    public required TileFactory[] SpawnBombs { get; set; }

    protected override void OnCellDestroyed(Cell cell, Tile? tile, BoardState board)
    {
        foreach (var position in cell.Covered)
            if (board.Positioning.CellCanAcceptTile(position) && !GoalTileAtPosition(position, board) && !NonStandardTileAtPosition(position, board))
                SpawnBomb(position, board);
    }

    static bool GoalTileAtPosition(BoardPosition position, BoardState board) => board.Tiles[position] is { } tile && board.TileRequiredForGoal(tile);

    static bool NonStandardTileAtPosition(BoardPosition position, BoardState board) => board.Tiles[position] is not (null or StandardColour_Tile);

    void SpawnBomb(BoardPosition position, BoardState board)
    {
        var bomb = board.Replace(position, SpawnBombs[board.Random.NextInt(SpawnBombs.Length)]);
        bomb.Hold(this, TileHold.Frozen);
        bomb.Damage(1, board);
        // Where nothing could hurt the new power-up, it has not gone off: it stays, and must be able to move.
        if (bomb.State == TileState.AtRest) bomb.Release(this);
    }
}
