namespace Lumavale.Match3;

public class Standard_TileFactory : TileFactory
{
    public BoardSize Size { get; set; } = BoardSize.One;

    public override int GetGoalDistanceWorstCase(BoardState board, Match3ObstaclePreset? preset, bool includeMultiplier) =>
        includeMultiplier ? (int)MathF.Ceiling(TileArchetype.DifficultyMultiplier * StartingHealth) : StartingHealth;

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new(TileArchetype, position, StartingHealth, Size, entry);
}
