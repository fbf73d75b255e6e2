namespace Lumavale.Match3;

/// <summary>A box with coins in it.</summary>
public class Box_AddCash_TileArchetype : Box_TileArchetype
{
    public int CashToAdd { get; set; } = 1;

    protected override void OnTileDestroyed(Tile tile, BoardState board) => board.ExtraCash += CashToAdd;
}
