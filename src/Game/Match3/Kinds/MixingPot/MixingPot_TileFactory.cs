namespace Lumavale.Match3;

/// <summary>Makes pots and, with the basket's kind, baskets.</summary>
public class MixingPot_TileFactory : Standard_TileFactory
{
    public TileColour SpawnColour { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new MixingPot_Tile(TileArchetype, position, StartingHealth, Size, SpawnColour, entry);
}
