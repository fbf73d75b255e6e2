namespace Lumavale.Match3;

/// <summary>Fog that locks the tile in it, clears, and comes back.</summary>
public class BrainFog_Cell(BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    /// <summary>Moves since the fog was cleared.</summary>
    public int ClearedCounter { get; set; }

    public bool FogActive { get; set; }

    public Tile? LockedTile { get; set; }

    public override void OnBoardCopied(BoardState copy)
    {
        if (LockedTile != null) LockedTile = copy.GetTileFromTileId(LockedTile.TileId);
        base.OnBoardCopied(copy);
    }
}
