namespace Lumavale.Match3;

/// <summary>Hands every hit on to its comb. To a match or a blast, a comb and all its honey are one thing.</summary>
public class Honey_TileArchetype : TileArchetype<Honey_Tile>
{
    public static HoneyComb_Tile FindComb(Honey_Tile honey, BoardState board) =>
        board.GetTileFromTileId(honey.HoneyCombTileId) is HoneyComb_Tile { TileArchetype: HoneyComb_TileArchetype } comb
            ? comb
            : throw new InvalidOperationException("Can't find honeycomb tile or tile archetype");

    public override uint TileIdTrackedByMatchOrDamage(Tile tile) => ((Honey_Tile)tile).HoneyCombTileId;

    protected override void OnTileMatchedAdjacent(Honey_Tile tile, Tile matchedTile, TileMatch match, BoardState board) => tile.Damage(1, board);

    protected override void OnTileDamaged(Honey_Tile tile, int amount, BoardState board)
    {
        tile.ResetHealth();
        var comb = FindComb(tile, board);
        ((HoneyComb_TileArchetype)comb.TileArchetype).CollectCollectable(comb, board);
    }
}
