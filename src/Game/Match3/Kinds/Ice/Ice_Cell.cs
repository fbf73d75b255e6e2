namespace Lumavale.Match3;

/// <summary>Ice around one tile, with which it travels.</summary>
public class Ice_Cell(BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public Tile? FrozenTile { get; set; }

    /// <summary>The ice's position, counted from the tile's. A larger tile may be frozen at any of its places.</summary>
    public BoardPosition Offset { get; set; }

    public override void OnBoardCopied(BoardState copy)
    {
        if (FrozenTile != null) FrozenTile = copy.GetTileFromTileId(FrozenTile.TileId);
        base.OnBoardCopied(copy);
    }
}
