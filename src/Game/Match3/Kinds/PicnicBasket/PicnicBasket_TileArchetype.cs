namespace Lumavale.Match3;

public class PicnicBasket_TileArchetype : TileArchetype<MixingPot_Tile>
{
    /// <summary>The board counter of the cakes that baskets are about to place.</summary>
    public const string BoardPendingTileCounter = "PendingCakeCounter";

    public TileFactory? CakeTileFactory { get; set; }

    public bool HasCakesToSpawn(BoardState board) => CakeSpawnsRemaining(board) > 0;

    /// <summary>How many more cakes the goal needs than there are; may be negative.</summary>
    /// <param name="ignorePending">Cakes on their way do not count.</param>
    public int CakeSpawnsRemaining(BoardState board, bool ignorePending = false)
    {
        var cake = CakeTileFactory?.TileArchetype;
        foreach (var goal in board.Goals)
        {
            if (goal is not CollectTiles_Goal tileGoal || tileGoal.GetTarget(cake) is not { } target) continue;
            var present = board.AllTiles.Count(tile => tile.TileArchetype == cake);
            return target.MissingCount - present - (ignorePending ? 0 : board.GetCounter(BoardPendingTileCounter));
        }
        return 0;
    }
}
