/*
 * Creates butterflies and puts their worst-case goal distance at the board's full height, whatever
 * the preset or multiplier.
 */
namespace Lumavale.Match3;

public class Butterfly_TileFactory : Standard_TileFactory
{
    public override int GetGoalDistanceWorstCase(BoardState board, Match3ObstaclePreset? preset, bool includeMultiplier) => board.Tiles.Height;

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Butterfly_Tile(TileArchetype, position, StartingHealth, Size, entry);
}
