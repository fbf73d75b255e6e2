namespace Lumavale.Match3;

/// <summary>
/// The rules of all power-ups: a tap, a swap or any destruction sets them off, and two that are swapped combine. <c>PowerUpTests</c> draws what
/// each of them, and each pair, does to a board.
/// </summary>
public class Bomb_TileArchetype : TileArchetype<Bomb_Tile>
{
    /// <summary>The board flag that keeps swaps from setting power-ups off.</summary>
    public const string DisableBombsFlag = "DisableBombs";

    /// <summary>The board counter of the disco ball effects that are running.</summary>
    public const string DiscoBallBombActiveFlag = "DiscoBallBombActiveFlag";

    /// <summary>Factories of the power-ups into which a disco ball turns pieces.</summary>
    public BombTileFactorySet BombTileFactories { get; set; } = new();

    /// <summary>Sets a power-up off, once. Swapped with another that has not exploded, the two combine.</summary>
    /// <param name="direct">True when the player did it, by a tap or a swap.</param>
    public void Explode(Bomb_Tile tile, Tile? other, BoardState board, bool direct)
    {
        if (tile.Exploded) return;
        board.Fire(tile, new BombPrependEvent());
        tile.Exploded = true;
        if (other is Bomb_Tile { Exploded: false } partner)
        {
            partner.Exploded = true;
            board.OnBombExploded(tile, direct, isCombo: true);
            board.OnBombExploded(partner, direct, isCombo: true);
            board.OnComboBombExploded(BombCombos.GetComboType(tile, partner).ToString());
            board.Start(BombCombos.ApplyBombCombo(tile, partner, BombTileFactories, board));
        }
        else
        {
            board.OnBombExploded(tile, direct, isCombo: false);
            // This also brings a destroyed power-up back to the board until it has gone off.
            tile.Hold(tile, TileHold.InPlace | TileHold.Exploding);
            tile.ResetHealth();
            board.Start(BombDamage.DamageAffectedTiles(tile, other, board));
        }
    }

    /// <summary>A power-up on the board counts towards no goal.</summary>
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) => null;

    /// <summary>
    /// A disco ball can be swapped only with a piece that has a colour or with another power-up, and not while another disco ball's effect runs.
    /// </summary>
    protected override bool CanTileSwap(BoardState board, Bomb_Tile tile, Tile? other)
    {
        if (tile.Frozen) return false;
        if (tile.BombType != BombType.DiscoBall) return base.CanTileSwap(board, tile, other);
        if (other == null || board.GetCounter(DiscoBallBombActiveFlag) != 0) return false;
        return other is StandardColour_Tile { Colour: not TileColour.Wildcard } || other.TileArchetype.HasTag(TileTag.Bomb);
    }

    protected override bool CanTapTile(Bomb_Tile tile) => tile.CanSwap && base.CanTapTile(tile);

    protected override string GetTileCode(Bomb_Tile tile) => ItemCode + tile.BombType switch
    {
        BombType.Homing => "ho",
        BombType.DiscoBall => "r", // for "rainbow"
        var type => type.ToString()[..1].ToLowerInvariant(),
    };

    protected override void OnTileTapped(Bomb_Tile tile, BoardState board) => Explode(tile, null, board, direct: true);

    protected override void OnTileSwapped(Bomb_Tile tile, Tile? other, BoardState board)
    {
        if (!board.CheckFlag(DisableBombsFlag)) Explode(tile, other, board, direct: true);
    }

    protected override void OnTileDestroyed(Bomb_Tile tile, BoardState board) => Explode(tile, null, board, direct: false);
}
