namespace Lumavale.Match3;

public class MixingPot_TileArchetype : TileArchetype<MixingPot_Tile>
{
    public const int MixCountToSpawn = 3;

    /// <summary>The board counter of the pieces that pots are about to place.</summary>
    public const string BoardPendingMixingTileCounter = "PendingMixingPlace";

    public StandardColour_TileFactory[] ColourTileFactories { get; set; } = [];

    public static bool CanMix(BoardState board, TileColour colour) => HeartSpawnsRemaining(board, colour) > 0;

    /// <summary>How many more pieces of the colour the goal needs than there are; may be negative.</summary>
    public static int HeartSpawnsRemaining(BoardState board, TileColour colour)
    {
        foreach (var goal in board.Goals)
        {
            if (goal is not CollectColourTiles_Goal colourGoal || colourGoal.GetTarget(colour) is not { } target) continue;
            var present = board.AllTiles.Count(tile => tile is StandardColour_Tile piece && piece.Colour == colour && piece.State != TileState.Matched);
            return target.MissingCount - present - board.GetCounter(BoardPendingMixingTileCounter);
        }
        return 0;
    }
}
