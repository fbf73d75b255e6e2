namespace Lumavale.Match3;

/// <summary>Keeps play in a section until <see cref="DropCount"/> falling collectables have reached its bottom.</summary>
public sealed class DropGravityCollectable_Condition : SectionProgressionCondition
{
    public int DropCount { get; set; }

    public override int SettingsHash => DropCount;

    public override bool CanProgress(BoardController controller)
    {
        var board = controller.BoardState;
        int droppedCount = 0;
        int bottom = board.PlayArea.Last.Y;
        for (int slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            if (board.Tiles.Slots[slot] is { } tile && IsCollectable(tile) && HasDropped(board, board.Tiles.PositionOf(slot).X, tile.Position.Y, bottom))
                droppedCount++;
        }
        return droppedCount >= DropCount;
    }

    /// <summary>Lets collectables fall on into the next section: each one in this section destroys the first other piece below it.</summary>
    public override void OnDeactivated(BoardController controller)
    {
        var board = controller.BoardState;
        foreach (var tile in board.TilesInPlay)
        {
            if (!IsCollectable(tile)) continue;
            for (var below = tile.Position + (0, 1); board.Tiles.Contains(below); below += (0, 1))
            {
                if (board.Tiles[below] is not { State: not TileState.Destroyed } other || IsCollectable(other)) continue;
                other.DestroyTile(board);
                break;
            }
        }
    }

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteInt32(stream, DropCount);
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data) => DropCount = MemoryStreamHelper.ReadInt32(stream);

    // True on the bottom row, below it, or on a pile of collectables that stands there.
    static bool HasDropped(BoardState board, int x, int y, int bottom)
    {
        for (int below = y + 1; below <= bottom; below++)
            if (!board.Positioning.TryGetTileAtPosition((x, below), out var tile) || !IsCollectable(tile)) return false;
        return true;
    }

    static bool IsCollectable(Tile tile) => tile.TileArchetype.HasTag(TileTag.GravityCollectable);
}
