namespace Lumavale.Match3.View;

/// <summary>
/// The base of every look of a cell. Its hooks receive the kind's own record and view data; data of another class is an error. A kind overrides the few hooks
/// that it needs.
/// </summary>
public class CellViewArchetype<CellType, CellViewType> : BaseCellViewArchetype
    where CellType : Cell where CellViewType : CellViewData, new()
{
    protected virtual Task RunCellAnimation(
        CellAnimationEvent request, CellType cell, CellViewType cellView, BoardController boardController, CancellationToken cancellationToken) =>
        Task.CompletedTask;

    /// <inheritdoc cref="BaseTileViewArchetype.SpawnGoalIconFlyout"/>
    protected virtual ValueTask<FlyoutParams?> SpawnGoalIconFlyout(CellType cell, CellViewType cellView, CancellationToken cancellationToken) => default;

    protected virtual void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController) { }

    protected virtual void OnCellCreated(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellDestroyed(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellTick(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellUpdate(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellDamaged(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellPositionDamaged(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellTileMatched(CellType cell, CellViewType cellView, BoardController boardController) { }

    protected virtual void OnCellSelected(CellType cell, CellViewType cellView, IAnimationSettings animationSettings, bool selected, bool wasSwap) { }

    public sealed override CellViewData CreateViewData() => new CellViewType();

    public sealed override Task RunAnimation(
        CellAnimationEvent request, Cell cell, CellViewData cellView, BoardController boardController, CancellationToken cancellationToken) =>
        RunCellAnimation(request, (CellType)cell, (CellViewType)cellView, boardController, cancellationToken);

    public sealed override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Cell cell, CellViewData cellView, CancellationToken cancellationToken) =>
        SpawnGoalIconFlyout((CellType)cell, (CellViewType)cellView, cancellationToken);

    public sealed override void OnInit(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellViewInit((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnCreated(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellCreated((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnDestroyed(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellDestroyed((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnTick(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellTick((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnUpdate(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellUpdate((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnDamaged(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellDamaged((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnPositionDamaged(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellPositionDamaged((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnTileMatched(Cell cell, CellViewData cellView, BoardController boardController) =>
        OnCellTileMatched((CellType)cell, (CellViewType)cellView, boardController);

    public sealed override void OnSelected(
        Cell cell, CellViewData viewData, IAnimationSettings animationSettings, bool selectionOn, bool wasSwap) =>
        OnCellSelected((CellType)cell, (CellViewType)viewData, animationSettings, selectionOn, wasSwap);
}
