namespace Lumavale.Match3;

/// <summary>A box with coins in it.</summary>
public class Box_AddCash_TileArchetype : Box_TileArchetype
{
    public int CashToAdd { get; set; } = 1;

    /// <summary>Number of coins in all boxes in play.</summary>
    public static int CountCashLeft(BoardState board) =>
        board.TilesInPlay.Where(tile => tile.State != TileState.Destroyed).Sum(tile => (tile.TileArchetype as Box_AddCash_TileArchetype)?.CashToAdd ?? 0);

    protected override void OnTileDestroyed(Tile tile, BoardState board) => board.ExtraCash += CashToAdd;
}
