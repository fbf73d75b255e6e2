namespace Lumavale.Match3.View;

// A view for each tile and cell: from the moment the piece is first seen until it is gone and its last animation is over.
public sealed partial class BoardUI
{
    /// <summary>Seconds after which the board goes on without a view that never comes to rest.</summary>
    const float LongestViewAnimation = 10;

    readonly ActiveViews<Tile, ActiveTileView> tileViews = new();
    readonly ActiveViews<Cell, ActiveCellView> cellViews = new();

    /// <summary>Looks that have drawn something on this board.</summary>
    readonly HashSet<BaseViewArchetype> createdViewArchetypes = [];

    /// <summary>Pieces whose view could not be made.</summary>
    readonly HashSet<object> piecesWithoutView = [];

    /// <summary>The cells that have a view.</summary>
    public IEnumerable<Cell> ActiveCells
    {
        get
        {
            for (int i = 0; i < cellViews.Count; i++) yield return cellViews[i].Piece;
        }
    }

    /// <summary>Returns null when the tile has no view. With <paramref name="createIfMissing"/> it gets one, if that is possible.</summary>
    public TileViewData? GetTileViewData(Tile? tile, bool createIfMissing = false)
    {
        if (createIfMissing && tile != null) TryCreateViewIfMissing(tile);
        return tileViews.TryFind(tile, out var view) ? view.ViewData : null;
    }

    public CellViewData? GetCellViewData(Cell? cell) => cellViews.TryFind(cell, out var view) ? view.ViewData : null;

    /// <summary>Makes the tile's view, in place of an earlier one.</summary>
    public ActiveTileView CreateTileView(Tile tile)
    {
        var kind = tile.TileArchetype;
        if (ViewLibrary.GetViewArchetype(kind) is not BaseTileViewArchetype archetype)
            throw new InvalidOperationException($"Tile archetype ({kind}) has not been assigned a tile view archetype.");
        var view = new ActiveTileView(tile, archetype, archetype.CreateViewData());
        tileViews.Set(view);
        archetype.InitSettings(BoardContainer, this, boardController);
        if (createdViewArchetypes.Add(archetype)) archetype.OnInit(tile, view.ViewData, boardController);
        archetype.OnCreated(tile, view.ViewData, boardController);
        return view;
    }

    public ActiveCellView CreateCellView(Cell cell)
    {
        if (cellViews.Has(cell)) throw new InvalidOperationException("This cell already has a cell view archetype");
        if (ViewLibrary.GetViewArchetype(cell.CellArchetype) is not BaseCellViewArchetype archetype)
            throw new InvalidOperationException($"Cell archetype {cell.CellArchetype.Name} has not been assigned a cell view archetype");
        var view = new ActiveCellView(cell, archetype, archetype.CreateViewData());
        cellViews.Set(view);
        archetype.InitSettings(BoardContainer, this, boardController);
        if (createdViewArchetypes.Add(archetype)) archetype.OnInit(cell, view.ViewData, boardController);
        archetype.OnCreated(cell, view.ViewData, boardController);
        return view;
    }

    public void CreateTileViewIfMissing(Tile tile)
    {
        if (!tileViews.Has(tile)) CreateTileView(tile);
    }

    public void CreateCellViewIfMissing(Cell cell)
    {
        if (!cellViews.Has(cell)) CreateCellView(cell);
    }

    /// <summary>Moves all views on. Called once a frame.</summary>
    public void UpdateViews()
    {
        Tweens.RunManual(Time.Delta, Time.UnscaledDelta);
        animationLimits.Check();
        pushes.RemoveAll(static push => Time.Now > push.Start + PushLifetime);
        tileViews.Update(boardController);
        cellViews.Update(boardController);
    }

    /// <summary>Ends the views of pieces that are gone, makes views for new ones, and tells all views of the tick. Called after each tick.</summary>
    public void RefreshActiveViews()
    {
        tileViews.Destroy(boardController, all: false);
        cellViews.Destroy(boardController, all: false);
        foreach (var tile in Board.AllTiles) TryCreateViewIfMissing(tile);
        foreach (var cell in Board.AllCells) TryCreateViewIfMissing(cell);
        tileViews.Tick(boardController);
        cellViews.Tick(boardController);
    }

    /// <summary>Updates a tile's view at once, for another view whose next step depends on it.</summary>
    public void ForceUpdateTileView(Tile tile)
    {
        if (tileViews.TryFind(tile, out var view)) ActiveViews<Tile, ActiveTileView>.Update(view, boardController);
    }

    public bool AllViewsFinishedAnimating() => tileViews.FindBusy() == null && cellViews.FindBusy() == null;

    /// <summary>Waits for at least one frame, until no view keeps the board waiting any more. A view that takes unreasonably long is set to rest.</summary>
    public async Task WaitAllAnimationsComplete(CancellationToken token)
    {
        double latestEnd = Time.Now + LongestViewAnimation;
        await Wait.NextFrame(token);
        while (!AllViewsFinishedAnimating() && Time.Now < latestEnd)
        {
            KeepFallingDuringSwap();
            await Wait.NextFrame(token);
        }
        SetLateViewsToRest();
    }

    /// <summary>Removes tiles that have left the grid without being marked as removed, so that their views end. Returns true when there was one.</summary>
    public bool ValidateViews()
    {
        bool hasRepaired = false;
        for (int i = 0; i < tileViews.Count; i++)
        {
            var tile = tileViews[i].Piece;
            // Nearly every tile is found in its place, which saves the search of the whole grid.
            bool isInItsPlace = Board.Tiles.Contains(tile.Position) && Board.Tiles[tile.Position] == tile;
            if (tile.Removed || isInItsPlace || Array.IndexOf(Board.Tiles.Slots, tile) >= 0) continue;
            EngineLog.Error($"{tile} is not marked as removed, but is no longer on the board, repairing");
            tile.Remove();
            hasRepaired = true;
        }
        return hasRepaired;
    }

    // These two are for the running game. A piece whose view can't be made is logged once, and plays on unseen.

    void TryCreateViewIfMissing(Tile tile)
    {
        if (tileViews.Has(tile) || piecesWithoutView.Contains(tile)) return;
        try { CreateTileView(tile); }
        catch (Exception error) { GiveUp(tile, error); }
    }

    void TryCreateViewIfMissing(Cell cell)
    {
        if (cellViews.Has(cell) || piecesWithoutView.Contains(cell)) return;
        try { CreateCellView(cell); }
        catch (Exception error) { GiveUp(cell, error); }
    }

    void GiveUp(object piece, Exception error)
    {
        piecesWithoutView.Add(piece);
        EngineLog.Exception(error, $"The view of {piece}");
    }

    // Without this, all that falls would hang in the air until a swap has come to its end.
    void KeepFallingDuringSwap()
    {
        if (PendingSwap is not { } swap || Board.AtRest) return;
        Board.TickFalls(swap);
        RefreshActiveViews();
    }

    void SetLateViewsToRest()
    {
        while (tileViews.FindBusy() is { } tileView) SetToRest(tileView);
        while (cellViews.FindBusy() is { } cellView) SetToRest(cellView);

        static void SetToRest<T>(ActiveView<T> view) where T : class
        {
            EngineLog.Error($"The view of {view.Piece} never came to rest; the board goes on without it");
            view.ViewData.ViewState = ViewState.AtRest;
        }
    }

    // The rules call these from within a tick, which an error of a view must not break.

    void OnTileDamaged(Tile tile, Tile? damageSource)
    {
        if (!tileViews.TryFind(tile, out var view)) return;
        try { view.ViewArchetype.OnDamaged(tile, view.ViewData, boardController); }
        catch (Exception error) { view.Report(error); }
    }

    void OnCellDamaged(Cell cell) => Tell(cell, static (view, board) => view.ViewArchetype.OnDamaged(view.Piece, view.ViewData, board));

    void OnPositionDamaged(BoardPosition position)
    {
        foreach (var cell in Board.Cells.At(position))
            Tell(cell, static (view, board) => view.ViewArchetype.OnPositionDamaged(view.Piece, view.ViewData, board));
    }

    void OnTileMatch(Tile tile, TileMatch match)
    {
        foreach (var cell in Board.Cells.At(tile.Position))
            Tell(cell, static (view, board) => view.ViewArchetype.OnTileMatched(view.Piece, view.ViewData, board));
    }

    void Tell(Cell? cell, Action<ActiveCellView, BoardController> tell)
    {
        if (!cellViews.TryFind(cell, out var view)) return;
        try { tell(view, boardController); }
        catch (Exception error) { view.Report(error); }
    }
}
