namespace Lumavale.Match3;

/// <summary>Makes the piece that its file is called after.</summary>
public class StandardColour_TileFactory : TileFactory
{
    public TileColour Colour { get; set; }

    /// <summary>One for each colour, also for one whose file can't be read.</summary>
    public static StandardColour_TileFactory[] All =>
        [.. Enum.GetValues<TileColour>().Except([TileColour.Wildcard]).Select(colour => Assets.LoadOrDefault<StandardColour_TileFactory>($"kinds/colours/{colour}".ToLowerInvariant()))];

    /// <summary>That of a colour. The bonus at the end of a level brings all colours: for one that nobody makes comes another.</summary>
    public static StandardColour_TileFactory? Find(StandardColour_TileFactory[] factories, TileColour colour, BoardState board) =>
        Array.Find(factories, factory => factory.Colour == colour) ?? (board.EORActive ? factories.FirstOrDefault() : null);

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new StandardColour_Tile(TileArchetype, position, StartingHealth, Colour, entry);

    protected override void OnLoaded()
    {
        if (Enum.TryParse<TileColour>(Name, ignoreCase: true, out var colour))
        {
            Colour = colour;
            Kind ??= StandardColour_TileArchetype.Shared;
        }
        base.OnLoaded();
    }
}
