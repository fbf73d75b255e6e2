namespace Lumavale.Match3.View;

/// <summary>
/// The look of a kind of cell as the board's view calls it. A kind derives from <see cref="CellViewArchetype{CellType, CellViewType}"/> or one
/// of the classes below that.
/// </summary>
public abstract class BaseCellViewArchetype : BaseViewArchetype, IEffectArchetype
{
    /// <summary>The effects that this look plays: they are made ready before the level.</summary>
    public Match3PFXType[] UsedPFXTypes { get; set; } = [];

    public IReadOnlyList<Match3PFXType> RequiredPFXTypes => UsedPFXTypes;

    public abstract CellViewData CreateViewData();

    /// <inheritdoc cref="BaseTileViewArchetype.RunAnimation"/>
    public abstract Task RunAnimation(
        CellAnimationEvent request, Cell cell, CellViewData cellView, BoardController boardController, CancellationToken cancellationToken);

    /// <inheritdoc cref="BaseTileViewArchetype.SpawnGoalIconFlyout"/>
    public abstract ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Cell cell, CellViewData cellView, CancellationToken cancellationToken);

    /// <summary>Called once for each board, before <see cref="OnCreated"/> of the first view.</summary>
    public abstract void OnInit(Cell cell, CellViewData cellView, BoardController boardController);

    public abstract void OnCreated(Cell cell, CellViewData cellView, BoardController boardController);

    /// <inheritdoc cref="BaseTileViewArchetype.OnDestroyed"/>
    public abstract void OnDestroyed(Cell cell, CellViewData cellView, BoardController boardController);

    /// <summary>Called after each tick of the board.</summary>
    public abstract void OnTick(Cell cell, CellViewData cellView, BoardController boardController);

    /// <summary>Called in each frame.</summary>
    public abstract void OnUpdate(Cell cell, CellViewData cellView, BoardController boardController);

    public abstract void OnDamaged(Cell cell, CellViewData cellView, BoardController boardController);

    /// <summary>Called when something has hit the cell's position, whether or not it hurt the cell.</summary>
    public abstract void OnPositionDamaged(Cell cell, CellViewData cellView, BoardController boardController);

    /// <summary>Called when the tile on the cell was matched.</summary>
    public abstract void OnTileMatched(Cell cell, CellViewData cellView, BoardController boardController);

    public abstract void OnSelected(Cell cell, CellViewData viewData, IAnimationSettings animationSettings, bool selectionOn, bool wasSwap);
}
