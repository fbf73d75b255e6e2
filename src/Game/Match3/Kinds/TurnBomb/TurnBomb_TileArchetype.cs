namespace Lumavale.Match3;

/// <summary>A coloured piece that counts the moves down while it is in play. At zero it explodes, counts for no goal, and costs the player moves.</summary>
public class TurnBomb_TileArchetype : StandardColour_Base_TileArchetype<TurnBomb_Tile>
{
    public const string CountdownAnimEvent = "TurnBombCountdown";
    public const string ExplodeAnimEvent = "TurnBombExplode";

    public override T GetParameter<T>(int parameterIndex, string parameterString) =>
        TypedParameters.Read<T>(this, parameterIndex, parameterString, typeof(TileColour), typeof(int));

    protected override void OnTileTurn(TurnBomb_Tile tile, BoardState board)
    {
        if (!board.IsInPlay(tile.Position)) return;
        tile.RemoveTurns(1);
        if (tile.RemainingTurns == 0)
        {
            board.Start(Explode(tile, board));
            return;
        }
        Sound(tile.RemainingTurns == 1 ? Au_TileAction.LastTickOnCountdown : Au_TileAction.TickOnCountdown, board);
        tile.RunAnimation(new(CountdownAnimEvent, tile), null, board);
    }

    async Task Explode(TurnBomb_Tile tile, BoardState board)
    {
        // This hold is never released: no move may take the bomb elsewhere before its flight ends, and then it is gone.
        tile.Hold(this, TileHold.Frozen | TileHold.Invincible);
        tile.HasRung = true;
        Sound(Au_TileAction.Explode, board);
        try
        {
            await tile.RunAnimationAsync(new(ExplodeAnimEvent, tile), null, board);
        }
        finally
        {
            tile.DestroyTile(board);
            board.AddTurns(-tile.TurnsRemoved);
        }
    }

    void Sound(Au_TileAction action, BoardState board) => board.Fire(this, new Au_Match3TileBaseEvent(Au_TileTypes.TurnBomb, action));
}
