namespace Lumavale.Match3;

/// <summary>The first hit takes the tray's lid, each later one an item for the goal. Every matched piece that touches the tray is a hit.</summary>
public class Appetizers_TileArchetype : TileArchetype<Appetizers_Tile>
{
    public const string LidRemovedAnimEvent = "AppertizerLidRemoved";

    const int MostItems = 9;

    /// <summary>A blast lifts the lid once; from an open tray it takes an item for each position that it reaches.</summary>
    public override bool AoEDoesOneDamageTo(Tile tile) => tile is Appetizers_Tile tray ? !tray.LidRemoved : AoEDoesOneDamage;

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectTiles_Goal), ValidateFactory<Appetizers_TileFactory>(factory).CollectableCount, ContributionType.Standard, factory);

    /// <summary>Takes the lid, if it is still on, and then all items at once.</summary>
    public void DestroyEntireTray(Appetizers_Tile tile, BoardState board)
    {
        if (tile.LidRemoved) TakeAll(tile, board);
        else RemoveLid(tile, board, TakeAll);

        void TakeAll(Tile _, BoardState __)
        {
            for (int left = tile.CollectablesRemaining; left > 0; left--) CollectCollectable(tile, board);
        }
    }

    protected override int GetTileGoalDistance(Appetizers_Tile tile, BoardState board, int requiredCount) =>
        tile.CollectablesRemaining + (tile.LidRemoved ? 0 : 1);

    protected override int GetTileHealthPriority(Appetizers_Tile tile, BoardState board) =>
        base.GetTileHealthPriority(tile, board) + (tile.LidRemoved ? MostItems - tile.CollectablesRemaining : -1);

    protected override void OnTileMatchedAdjacent(Appetizers_Tile tile, Tile matchedTile, TileMatch match, BoardState board)
    {
        foreach (var piece in match.Tiles)
            if (Touches(piece, tile)) CollectCollectable(tile, board);
    }

    protected override void OnTileDamaged(Appetizers_Tile tile, int amount, BoardState board)
    {
        tile.ResetHealth();
        CollectCollectable(tile, board);
    }

    void CollectCollectable(Appetizers_Tile tile, BoardState board)
    {
        if (tile.Invincible) return;
        if (!tile.LidRemoved)
        {
            RemoveLid(tile, board, null);
            return;
        }
        if (tile.CollectablesRemaining > 0)
        {
            tile.CollectablesRemaining--;
            tile.RunAnimation(new(BoardAnimations.TileCollected, tile), null, board);
            board.CollectGoalTile(tile);
            // Despite its name, this message tells that an item was taken.
            board.Fire("CollectionBasketTileInitialised", this);
            if (tile.CollectablesRemaining > 0) return;
            tile.DestroyTile(board);
        }
        board.Fire("CollectionBasketTileDestroyed", this);
    }

    static void RemoveLid(Appetizers_Tile tile, BoardState board, Action<Tile, BoardState>? afterwards)
    {
        tile.LidRemoved = true;
        tile.RunAnimation(new(LidRemovedAnimEvent, tile), afterwards, board);
    }

    static bool Touches(Tile piece, Tile tray)
    {
        foreach (var position in tray.Covered)
            if (piece.IsAdjacent(position)) return true;
        return false;
    }
}
