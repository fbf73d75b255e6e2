using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

/// <summary>
/// How a kind of tile or cell looks: authored, and shared by all its pieces. What one piece needs stands in its view data; here are only
/// settings and the links to the board that is being drawn, which are written anew for each view that is made.
/// </summary>
public abstract class BaseViewArchetype : Asset
{
    /// <summary>Everything the board's views draw stands below it. It is destroyed with the board.</summary>
    public SceneObject BoardContainer { get; private set; } = null!;

    [field: MaybeNull]
    public BoardUI BoardUI { get => field ?? throw new InvalidOperationException("Board view is null"); private set; }

    public BoardController BoardController { get; private set; } = null!;

    public BoardState BoardState => BoardController.BoardState;

    public AnimationSettings AnimationSettings =>
        HasBoard ? BoardUI.ViewLibrary.AnimationSettings : throw new InvalidOperationException("Board view not set on view archetype");

    /// <summary>False before the first board. Nothing can be shown then.</summary>
    protected bool HasBoard => BoardController != null;

    /// <summary>What decorates the board. Some tests and tools do without it.</summary>
    protected static Match3EffectsService? Effects => Service.TryGet<Match3EffectsService>();

    public void InitSettings(SceneObject boardContainer, BoardUI boardUI, BoardController boardController) =>
        (BoardContainer, BoardUI, BoardController) = (boardContainer, boardUI, boardController);

    /// <summary>A new board begins, with this kind or without: the look must not keep the last one that had it alive.</summary>
    public void MoveOn(SceneObject boardContainer, BoardUI boardUI, BoardController boardController)
    {
        if (!HasBoard) return;
        ForgetBoard();
        InitSettings(boardContainer, boardUI, boardController);
    }

    /// <summary>Drops what the look has made for the last board.</summary>
    protected virtual void ForgetBoard() { }
}
