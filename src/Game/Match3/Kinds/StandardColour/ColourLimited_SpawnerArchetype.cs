namespace Lumavale.Match3;

/// <summary>Gives coloured pieces until the spawner's number is used up. The bonus at the end of a level does not use it up.</summary>
public sealed class ColourLimited_SpawnerArchetype : SpawnerArchetype<ColourLimited_Spawner>
{
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public StandardColour_TileFactory GetColourTileFactory(TileColour colour) =>
        Array.Find(TileFactories, factory => factory.Colour == colour)
        ?? throw new InvalidOperationException($"No tile factory set for colour {colour} on {Name}");

    protected override bool CanSpawnTile(ColourLimited_Spawner spawner, BoardPosition position, BoardState board) => spawner.CanSpawn();

    protected override Tile SpawnTile(ColourLimited_Spawner spawner, BoardPosition position, BoardState board)
    {
        var colour = board.EORActive ? SelectRandomColour(board) : spawner.GetNextSpawnColour(board);
        return GetColourTileFactory(colour).CreateTile(position, board);
    }

    protected override string DescribeWrongType(Spawner spawner) => $"Invalid spawner type! {spawner}";

    /// <summary>Chance decides between the colours. So a goal can rely on only half the pieces that a colour would get in an even share.</summary>
    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, ColourLimited_Spawner spawner)
    {
        var colours = spawner.AvailableColours;
        int share = colours.Length < 2 ? spawner.SpawnCount : spawner.SpawnCount / colours.Length / 2;
        return share < 1 ? [] :
            [.. colours.Select(colour => new PossibleFactoryContainer(GetColourTileFactory(colour), null, share, ContributionType.MoreThanNeeded))];
    }
}
