namespace Lumavale.Match3;

public class MixingPot_TileArchetype : TileArchetype<MixingPot_Tile>
{
    public const int MixCountToSpawn = 3;

    public StandardColour_TileFactory[] ColourTileFactories { get; set; } = [];

    public static bool CanMix(BoardState board, TileColour colour) => throw new NotImplementedException();

    public static int HeartSpawnsRemaining(BoardState board, TileColour colour) => throw new NotImplementedException();
}
