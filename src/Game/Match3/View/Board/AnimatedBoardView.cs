using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

/// <summary>
/// Passes the animations that the board asks for on to the level's views. An error of a view is logged, and the board's task ends normally. This object is
/// made before there are views, because rules read its settings from the first tick on.
/// </summary>
public sealed class AnimatedBoardView(IAnimationSettings animationSettings) : IBoardView
{
    BoardUI? boardUI;

    public bool AnimationsEnabled { get; set; } = true;

    public bool HasEnded => boardUI != null && !boardUI.BoardContainer.Exists();

    /// <summary>False once the board has left the screen. Its rules may still run then, but the looks of all kinds belong to the next board.</summary>
    [MemberNotNullWhen(true, nameof(boardUI))]
    bool CanShow => AnimationsEnabled && boardUI != null && boardUI.BoardContainer.Exists();

    public IAnimationSettings AnimationSettings => animationSettings;

    /// <summary>Sets the views. Before this call every animation is over at once.</summary>
    public void SetBoardUI(BoardUI boardUI) => this.boardUI = boardUI;

    public Task RunAnimation(TileAnimationEvent request, bool returnTask)
    {
        if (!CanShow) return Task.CompletedTask;
        var animation = Show(() => boardUI.RunAnimation(request), request.AnimType, request.Tile);
        return returnTask ? boardUI.LimitAnimation(animation, request.AnimType, request.Tile) : Task.CompletedTask;
    }

    public Task RunAnimation(CellAnimationEvent request)
    {
        if (!CanShow) return Task.CompletedTask;
        return boardUI.LimitAnimation(Show(() => boardUI.RunAnimation(request), request.AnimType, request.Cell), request.AnimType, request.Cell);
    }

    public void SetupTileView(Tile tile, BoardPosition position)
    {
        if (!CanShow || boardUI.GetTileViewData(tile) != null) return;
        if (boardUI.GetTileViewData(tile, createIfMissing: true) is not TweenTransform_TileViewData view) return;
        view.Position = BoardUI.BoardToLocalPosition(position);
        view.Show();
    }

    static async Task Show(Func<Task> run, string name, object piece)
    {
        try { await run(); }
        catch (OperationCanceledException) { }
        catch (Exception error) { EngineLog.Exception(error, $"Animation {name} of {piece}"); }
    }
}
