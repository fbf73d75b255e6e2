namespace Lumavale.Match3;

/// <summary>
/// A match beside the box takes a juice in the colour of the match; a hit takes any. Each juice counts for the goal. The last one counts through the end
/// of the box itself.
/// </summary>
public class JuiceBox_TileArchetype : TileArchetype<JuiceBox_Tile>
{
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) => new(
        typeof(CollectTiles_Goal), JuiceBox_TileFactory.CollectableCount, ContributionType.Standard, ValidateFactory<JuiceBox_TileFactory>(factory));

    protected override int GetTileGoalDistance(JuiceBox_Tile tile, BoardState board, int requiredCount) => tile.CollectablesRemaining;

    protected override void OnTileMatchedAdjacent(JuiceBox_Tile tile, Tile matchedTile, TileMatch match, BoardState board)
    {
        var piece = matchedTile as StandardColour_Tile ?? throw new InvalidOperationException(
            $"Juice Box has matched with something but we can't find the colour tile it has matched with. Is this null? {match}");
        CollectCollectable(tile, board, piece.Colour);
    }

    protected override void OnTileDamagedAdjacent(JuiceBox_Tile tile, int amount, BoardState board, Tile damageSource, Tile adjacentTile)
    {
        if (adjacentTile is StandardColour_Tile piece) CollectCollectable(tile, board, piece.Colour);
    }

    protected override void OnTileDamaged(JuiceBox_Tile tile, int amount, BoardState board)
    {
        tile.ResetHealth();
        CollectCollectable(tile, board, TileColour.Wildcard);
    }

    void CollectCollectable(JuiceBox_Tile tile, BoardState board, TileColour colour)
    {
        if (tile.CollectablesRemaining > 0)
        {
            if (!tile.AttemptRemoveJuice(colour, out var juice)) return;
            tile.RunAnimation(new(BoardAnimations.TileCollected, tile, Data: juice), null, board);
            // Despite its name, this message tells that a juice was taken.
            board.Fire("CollectionBasketTileInitialised", this);
            if (tile.CollectablesRemaining > 0) board.CollectGoalTile(tile);
            else tile.DestroyTile(board);
        }
        if (tile.CollectablesRemaining == 0) board.Fire("JuiceBoxTileDestroyed", this);
    }
}
