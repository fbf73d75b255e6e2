using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

/// <summary>
/// The look of a kind of tile or cell. It is authored, and shared by all pieces of the kind. What a single piece needs stands in its view data. Here are
/// only settings, and links to the present board, which are set again for each new view.
/// </summary>
public abstract class BaseViewArchetype : Asset
{
    /// <summary>The parent of everything that the board's views draw. It is destroyed with the board.</summary>
    public SceneObject BoardContainer { get; private set; } = null!;

    [field: MaybeNull]
    public BoardUI BoardUI { get => field ?? throw new InvalidOperationException("Board view is null"); private set; }

    public BoardController BoardController { get; private set; } = null!;

    public BoardState BoardState => BoardController.BoardState;

    public AnimationSettings AnimationSettings =>
        HasBoard ? BoardUI.ViewLibrary.AnimationSettings : throw new InvalidOperationException("Board view not set on view archetype");

    /// <summary>False before the first board. Nothing can be shown then.</summary>
    protected bool HasBoard => BoardController != null;

    /// <summary>The service that decorates the board; null in some tests and tools.</summary>
    protected static Match3EffectsService? Effects => Service.TryGet<Match3EffectsService>();

    public void InitSettings(SceneObject boardContainer, BoardUI boardUI, BoardController boardController)
    {
        BoardContainer = boardContainer;
        BoardUI = boardUI;
        BoardController = boardController;
    }

    /// <summary>Called when a new board begins, even if this kind is not on it, so that the look does not keep an earlier board in memory.</summary>
    public void MoveOn(SceneObject boardContainer, BoardUI boardUI, BoardController boardController)
    {
        if (!HasBoard) return;
        ForgetBoard();
        InitSettings(boardContainer, boardUI, boardController);
    }

    /// <summary>Drops what the look has made for the last board.</summary>
    protected virtual void ForgetBoard() { }
}
