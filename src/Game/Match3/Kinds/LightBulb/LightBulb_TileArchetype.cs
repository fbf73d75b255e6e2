using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>Loses a bulb to each match of its colour beside it, and to each power-up. Every move brings the next colour.</summary>
public class LightBulb_TileArchetype : TileArchetype<LightBulb_Tile>, IEffectArchetype
{
    public const string ColourChangeAnimation = "ColourChange";

    public IReadOnlyList<Match3PFXType> RequiredPFXTypes { get; } = [Match3PFXType.LightBulbShatter, Match3PFXType.LightBulbShatterBox];

    protected override string GetTileCode(LightBulb_Tile tile) => GetCodeWithHealth(tile);

    protected override int GetTileGoalDistance(LightBulb_Tile tile, BoardState board, int requiredCount) => tile.Health;

    protected override void OnTileMatchedAdjacent(LightBulb_Tile tile, Tile matchedTile, TileMatch match, BoardState board)
    {
        if (match.MatchColour == tile.Colour) tile.Damage(1, board);
    }

    protected override void OnTileDamagedAdjacent(LightBulb_Tile tile, int amount, BoardState board, Tile damageSource, Tile adjacentTile)
    {
        if (adjacentTile is StandardColour_Tile piece && piece.Colour == tile.Colour) tile.Damage(1, board);
    }

    protected override void OnTileDamaged(LightBulb_Tile tile, int amount, BoardState board) =>
        tile.RunAnimation(new(BoardAnimations.TileCollected, tile), null, board);

    protected override void OnTileTurnImmediate(LightBulb_Tile tile, BoardState board)
    {
        tile.ChangesDue++; // the move's own match has counted by the old colour
        ChangeColourAfterDiscoball(tile, board);
    }

    protected override void OnTileTick(LightBulb_Tile tile, BoardState board) => ChangeColourAfterDiscoball(tile, board);

    /// <summary>
    /// Shows the next colour, but not before a disco ball's effect is over: its hits count by the colour that the player saw on setting it off.
    /// </summary>
    static void ChangeColourAfterDiscoball(LightBulb_Tile tile, BoardState board)
    {
        if (tile.ChangesDue == 0 || tile.Health < 1 || board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag) != 0) return;
        tile.ColourIndex = (tile.ColourIndex + tile.ChangesDue) % tile.Colours.Count;
        tile.ChangesDue = 0;
        tile.RunAnimation(new(ColourChangeAnimation, tile), null, board);
    }
}
