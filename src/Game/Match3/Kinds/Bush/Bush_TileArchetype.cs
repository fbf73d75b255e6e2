namespace Lumavale.Match3;

/// <summary>A rose bush of two by two places. It loses a rose to each hit, and in the end scatters petals.</summary>
public class Bush_TileArchetype : CarpetLayer_TileArchetype<Bush_Tile>
{
    /// <summary>
    /// Animation of the petals on their way to the carpet. Its data is a bool[x, y], from the upper left: true for each place where a petal lands.
    /// </summary>
    public const string SpawnPetalsEvent = "BushSpawnPetals";

    public required Petal_CellArchetype PetalArchetype { get; set; }

    protected override Carpet_CellArchetype Carpet => PetalArchetype;

    protected override CellTag CarpetTag => CellTag.Petal;

    protected override int CarpetSide => 4;

    protected override int HiddenCellDistance => 2;

    protected override string CarpetName => "petal";

    protected override (string, string) Events => ("BushTileCollected", "BushTileDestroyed");

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectTiles_Goal), 1, ContributionType.Standard, ValidateFactory<Bush_TileFactory>(factory));

    // Older petals never come here: they are always replaced.
    protected override bool Replaces(Cell other)
    {
        EngineLog.Error($"Cell already exists in position for bush petal spawning: {other}");
        return false;
    }

    protected override Task Scatter(Bush_Tile tile, BoardState board)
    {
        var corner = CornerOf(tile);
        bool[,] reached = new bool[CarpetSide, CarpetSide];
        for (int x = 0; x < CarpetSide; x++)
            for (int y = 0; y < CarpetSide; y++) reached[x, y] = CanLayAt(corner + (x, y), board);
        return tile.RunAnimationAsync(new(SpawnPetalsEvent, tile, Data: reached), null, board);
    }
}
