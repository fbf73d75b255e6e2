using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>A step on the board: it lights two cells or some areas, and the hand makes its gesture on the first cell.</summary>
public abstract class M3ComplexTileFTUEStep : FTUEStep
{
    public BoardPosition positionA, positionB;
    /// <summary>True to light <see cref="darkenatorMaskRectTilePositions"/> instead of the two cells.</summary>
    public bool useComplexM3Darkenator;
    public List<CellArea> darkenatorMaskRectTilePositions = [];

    static IMatch3Service Match3 => Service.Get<IMatch3Service>();

    /// <summary>The board that is being played; throws when there is none.</summary>
    protected static (BoardUI View, BoardState Board) Game =>
        Match3 is { BoardUI: { } view, BoardController.BoardState: var board }
            ? (view, board)
            : throw new InvalidOperationException($"No match-3 game is currently running for FTUE: {CurrentFTUESection}");

    protected void ShowDarkenator()
    {
        var board = Game.View.BoardContainer;
        if (useComplexM3Darkenator) Darkenator.FocusWorldRects(darkenatorMaskRectTilePositions.ConvertAll(InWorld), darkenatorType);
        else Darkenator.FocusWorldRect(InWorld(CellArea.Around(positionA, positionB)), darkenatorType);
        Darkenator.HandFTUE.ShowOnTarget(board.ToWorld(BoardUI.BoardToLocalPosition(positionA)), handGesture).Forget(nameof(FTUEHand));
        Panels.Show(UIPanelIds.FTUEDarkenator);

        Box InWorld(CellArea area) => area.OnBoard.Transform(board.LocalToWorld);
    }

    /// <summary>Waits until the board rests. It takes no input meanwhile.</summary>
    protected static async Task WaitForRest(CancellationToken token)
    {
        var view = Game.View;
        view.ToggleInputEnabled(false);
        try
        {
            while (Match3.BoardController is { BoardState.AtRest: false }) await Wait.NextFrame(token);
        }
        finally { view.ToggleInputEnabled(true); }
        token.ThrowIfCancellationRequested(); // also if there was nothing to wait for
    }

    protected static async Task WaitForMove(CancellationToken token, Func<bool>? orUntil = null)
    {
        var view = Game.View;
        bool isMade = false;
        view.MoveMade += OnMoveMade;
        try { await Wait.Until(() => isMade || orUntil?.Invoke() == true, token); }
        finally { view.MoveMade -= OnMoveMade; }

        void OnMoveMade() => isMade = true;
    }

    protected static void SwapForPlayer(BoardPosition from, BoardPosition to)
    {
        if (Game.Board.Tiles[from] is { } tile) Game.View.SetPendingSwap(tile, to);
    }
}
