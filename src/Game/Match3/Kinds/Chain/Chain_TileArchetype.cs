namespace Lumavale.Match3;

/// <summary>Links that hang together: when one breaks, all that are joined to it go.</summary>
public class Chain_TileArchetype : TileArchetype<Tile>
{
    protected override void OnTileMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board) => tile.Damage(1, board);

    protected override void OnTileDestroyed(Tile tile, BoardState board)
    {
        foreach (var direction in DirectionUtils.Directions)
        {
            var position = DirectionUtils.AddDirection(tile.Position, direction);
            if (!board.IsInPlay(position)) continue;
            // The whole chain goes: each link that is destroyed runs this hook, too.
            if (board.Tiles[position] is { TileArchetype: Chain_TileArchetype } link) link.DestroyTile(board);
        }
    }
}
