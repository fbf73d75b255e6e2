namespace Lumavale.Match3;

/// <summary>
/// A box that loses a layer to each hit. Matches beside it, and pieces there that a disco ball takes, count only in the box's colour.
/// </summary>
public class ColouredBox_TileArchetype : TileArchetype<ColouredBox_Tile>
{
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectTiles_Goal), 1, ContributionType.Standard, factory);

    protected override int GetTileGoalDistance(ColouredBox_Tile tile, BoardState board, int requiredCount) => tile.Health;

    protected override void OnTileMatchedAdjacent(ColouredBox_Tile tile, Tile matchedTile, TileMatch match, BoardState board)
    {
        if (match.MatchColour == tile.BoxColour) tile.Damage(1, board);
    }

    protected override void OnTileDamagedAdjacent(ColouredBox_Tile tile, int amount, BoardState board, Tile damageSource, Tile adjacentTile)
    {
        if (adjacentTile is StandardColour_Tile coloured && coloured.Colour == tile.BoxColour) tile.Damage(1, board);
    }
}
