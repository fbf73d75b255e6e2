using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>
/// Marks a cell and asks for a move: a swap from the first cell to the second, or a tap where both are the same. Any move ends the step. If the board
/// doesn't allow the wanted move, the step is left out, as no other cells are lit.
/// </summary>
public class OutlineTile_FtueStep : M3ComplexTileFTUEStep
{
    bool isAutoCompleted;

    public BoardPosition tileToDisplayHintOutlineOn;

    public AIMove HintMove => new(positionA == positionB ? AIMove.MoveType.TapTile : AIMove.MoveType.SwapTiles, positionA, positionB);

    public bool IsPossibleOn(BoardController board)
    {
        return Match3AI.FindAllPossibleMoves(board).Any(IsHintMove);

        bool IsHintMove(AIMove move)
        {
            if (move.Type == AIMove.MoveType.TapTile) return move.TileA == positionA;
            var tiles = (move.TileA, move.TileB);
            return tiles == (positionA, positionB) || tiles == (positionB, positionA);
        }
    }

    public override void AutoComplete() => isAutoCompleted = true;

    protected override async Task Run(CancellationToken token)
    {
        isAutoCompleted = false;
        await WaitForRest(token);
        if (IsPossibleOn(Service.Get<IMatch3Service>().BoardController!)) await Ask(token);
        else EngineLog.Warning($"The board doesn't allow the move of {CurrentFTUESection}, skipping FTUE step");
    }

    protected virtual async Task Ask(CancellationToken token)
    {
        var outline = Darkenator.HintLineFTUE;
        outline.ShowOutline(Game.View.BoardContainer.ToWorld(BoardUI.BoardToLocalPosition(tileToDisplayHintOutlineOn)), CurrentFTUESection);
        try
        {
            ShowDarkenator();
            await WaitForMove(token, orUntil: () => isAutoCompleted);
        }
        finally { outline.Hide(); }
    }
}
