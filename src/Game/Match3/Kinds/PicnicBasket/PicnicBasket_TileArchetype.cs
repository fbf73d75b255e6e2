namespace Lumavale.Match3;

public class PicnicBasket_TileArchetype : TileArchetype<MixingPot_Tile>
{
    public TileFactory? CakeTileFactory { get; set; }

    public static bool HasCakesToSpawn(BoardState board) => throw new NotImplementedException();

    public static int CakeSpawnsRemaining(BoardState board) => throw new NotImplementedException();
}
