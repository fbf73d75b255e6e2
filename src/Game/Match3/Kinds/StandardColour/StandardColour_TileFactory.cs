namespace Lumavale.Match3;

[Forgiving]
public class StandardColour_TileFactory : TileFactory
{
    public TileColour Colour { get; set; }

    /// <summary>That of a colour. The bonus at the end of a level brings all colours: for one that nobody makes comes another.</summary>
    public static StandardColour_TileFactory? Find(StandardColour_TileFactory[] factories, TileColour colour, BoardState board) =>
        Array.Find(factories, factory => factory.Colour == colour) ?? (board.EORActive ? factories.FirstOrDefault() : null);

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new StandardColour_Tile(TileArchetype, position, StartingHealth, Colour, entry);
}
