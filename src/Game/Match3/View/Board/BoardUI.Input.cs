using System.Numerics;

namespace Lumavale.Match3.View;

public enum ControlScheme
{
    /// <summary>Drag a tile onto its neighbour, or click first one, then the other. A click on a tile that can be tapped taps it.</summary>
    Swipe = 0,

    /// <summary>Select a tile, then touch a neighbour to swap or the tile again to tap it.</summary>
    Tap = 1,
}

// Turns what the pointer does into a move, which waits until the board is ready. At most one move waits. The move search, tutorials and tools leave their
// moves in the same place.
public sealed partial class BoardUI
{
    /// <summary>Steps, in cells, by which a press beyond the edge may miss the board, see <see cref="AllowForgivingEdgeInput"/>.</summary>
    static readonly Vector2[] forgivenSteps = [new(.3f, 0), new(-.3f, 0), new(0, .3f), new(0, -.3f)];

    /// <summary>Seconds for which a swap that came too early waits for its chance.</summary>
    const float EarlySwapTime = .35f;

    /// <summary>Distance in cells from which on a finger drags. Less is a tremble.</summary>
    const float ShortestDrag = .12f;

    /// <summary>A drag that goes aside by more than this share of its length is diagonal.</summary>
    const float MostAside = .7f;

    readonly List<Renderer> touchedInterface = [];
    readonly HeldCells swapTarget;
    List<Tile> restrictedInputTiles = [];
    bool inputEnabled = true;
    BoardPosition? pendingTap;
    Tile? touchedTile, selectedTile;
    (Tile Tile, BoardPosition Way, double LatestStart)? earlySwap;

    /// <summary>The swap that waits for the board; the player sees it already. If it goes to an empty cell, nothing may fall there meanwhile.</summary>
    TileSwap? PendingSwap
    {
        get;
        set
        {
            swapTarget.Release();
            if (value is { TileB: null } swap) swapTarget.Add(Board.Cells[swap.TileBStartPosition.X, swap.TileBStartPosition.Y, 0]);
            field = value;
        }
    }

    public ControlScheme ControlScheme { get; set; }

    /// <summary>The cell under the pointer or, during a drag, the one towards which the touched piece is drawn. It may lie off the board.</summary>
    public BoardPosition MouseHoverCell { get; private set; }

    /// <summary>True when presses just beside the board count for the nearest cell.</summary>
    public bool AllowForgivingEdgeInput { get; set; }

    /// <summary>The cell on which the finger rests, with <see cref="ControlScheme.Swipe"/>; null when there is none.</summary>
    public BoardPosition? TouchDownCell { get; private set; }

    /// <summary>The cell that was chosen first, to be swapped with the next.</summary>
    public BoardPosition? SelectedCell { get; private set; }

    public void ToggleInputEnabled(bool enabled) => inputEnabled = enabled;

    /// <summary>While the list holds tiles, the player can touch only those. The caller may go on changing it; the next move empties it.</summary>
    public void SetRestrictedInputTiles(List<Tile> tiles) => restrictedInputTiles = tiles;

    public void ClearRestrictedInputTiles() => restrictedInputTiles.Clear();

    public void OnControlSchemeChanged()
    {
        Select(null);
    }

    public void SetPendingTap(BoardPosition position) => pendingTap = position;

    /// <summary>True while a tap waits until the board has time for it.</summary>
    public bool HasPendingTap => pendingTap != null;

    /// <summary>True while the player sees a swap whose match the board has yet to find.</summary>
    public bool HasPendingSwap => PendingSwap != null;

    public void SetPendingSwap(Tile tile, BoardPosition swapPosition) => TryCreateNewPendingSwap(tile, swapPosition);

    /// <summary>Reads the pointer. Called once a frame.</summary>
    public void GetUserInput()
    {
        if (Camera.Main is not { } camera || FindPointer() is not { } pointer) return;
        if (Display.Size != touchedScreen) EndTouch(wasSwap: false); // in a resized window the same pixel is another place
        var place = camera.ToWorld(pointer.Position);
        FollowFall();
        MouseHoverCell = WorldPositionToBoard(place);
        if (TouchDownCell is { } touched && !pointer.WentDown) MouseHoverCell = FollowDrag(touched, place - TouchStart);
        // Asked before a swap can begin: an armed glove forbids taps, but no longer once its own swap has begun.
        bool isNoTap = InvokeAnyTrue(OnTileForceSwap);
        TryEarlySwap();

        // The end of a flick and its release may come in one frame, so the release counts, too.
        bool isTouching = pointer.IsDown || pointer.WentUp;
        if (isTouching && CanTouch(place))
        {
            if (!Board.Tiles.Contains(MouseHoverCell) && !(AllowForgivingEdgeInput && ForgiveEdge(place))) EndDrag(isSwap: false);
            else if (pointer.WentDown) Press(pointer.Position);
            else if (ControlScheme == ControlScheme.Swipe && TouchDownCell is { } from && from != MouseHoverCell) EndDrag(TryDrag(from));
        }
        bool isReleasedInPlace = pointer.WentUp && TouchDownCell == MouseHoverCell;
        bool isClick = isReleasedInPlace && CanTouch(place) && AllowsInput(MouseHoverCell);
        var clicked = isClick ? TouchDownCell : null;
        if (!pointer.IsDown) EndTouch(wasSwap: false);
        if (clicked is { } cell) Click(cell, isNoTap);
        LeanTowards(place);
        bool isMouseUsable = pointer.Id == 0 && TouchAllowed();
        bool isOverPiece = isMouseUsable && CanBePressed(MouseHoverCell) && !IsCovered(place);
        if (isOverPiece) Input.Cursor = CursorShape.Hand;
        LightUp(isOverPiece ? Board.Tiles[MouseHoverCell] : null);
    }

    /// <summary>True when the player may enter a new move now.</summary>
    public bool MoveInputAllowed() => PendingSwap == null && TouchAllowed();

    /// <summary>
    /// True when the player may touch pieces. That includes the time in which the last swap is on its way, because a quick player already touches the next
    /// piece.
    /// </summary>
    bool TouchAllowed()
    {
        if (!inputEnabled || !TakesMoves || SimulatingWithAI) return false;
        return Board.AtRest ? MovePossible : allowMovesWhileCascading;
    }

    bool CanTouch(Vector2 place) => TouchAllowed() && !IsCovered(place);

    bool TakesMoves => !gameComplete && boardController.TurnsRemaining > 0 && !boardController.AllGoalsComplete;

    /// <summary>Lets a swap wait for its turn, and shows it already. Returns false, and changes nothing, when the rules don't allow it.</summary>
    public bool TryCreateNewPendingSwap(Tile tile, BoardPosition swapPosition)
    {
        var swap = CreateSwap(tile, swapPosition);
        if (!swap.IsValid(Board) || !Board.Positioning.CellCanAcceptTile(swapPosition)) return false;
        PendingSwap = swap;
        Select(null, wasSwap: true);
        EventManager.Fire("TileDrag", this);
        ShowSwap(tile, swapPosition);
        ShowSwap(swap.TileB, tile.Position);
        EventManager.Fire(this, new TileSwapAttemptedEVent(swap));
        return true;
    }

    // Shows that a cell and its tile are selected, or not any more.
    void OnTileSelectionChanged(BoardPosition? changed, bool selectionOn, bool wasSwap)
    {
        if (changed is not { } position) return;
        var settings = ViewLibrary.AnimationSettings;
        foreach (var cell in Board.Cells.At(position))
            if (cellViews.TryFind(cell, out var cellView)) cellView.ViewArchetype.OnSelected(cell!, cellView.ViewData, settings, selectionOn, wasSwap);

        if (!Board.Positioning.TryGetTileAtPosition(position, out var tile) || tile.Frozen) return;
        if (!tileViews.TryFind(tile, out var view) || !view.ViewArchetype.IsSelectable) return;
        EventManager.Fire(this, new TileSelectionChangedEvent(selectionOn, position, tile.TileArchetype.Name, wasSwap));
        if (selectionOn) EventManager.Fire(this, new TileSelectedEvent(position, tile.TileArchetype.Name, tile));
        view.ViewArchetype.OnSelected(tile, view.ViewData, settings, selectionOn, wasSwap);
    }

    void Press(Vector2 pixel)
    {
        EndHint();
        var cell = MouseHoverCell;
        if (AllowsInput(cell) && InvokeAnyTrue(OnTileForceTap)) pendingTap = cell;
        else if (ControlScheme == ControlScheme.Tap) PressInTapScheme(cell);
        else if (AllowsInput(cell))
        {
            EndTouch(wasSwap: false); // another finger may still touch a cell
            TouchDownCell = cell;
            touchedTile = Board.Tiles[cell];
            touchedPixel = pixel;
            touchedScreen = Display.Size;
            OnTileSelectionChanged(cell, selectionOn: true, wasSwap: false);
        }
    }

    void PressInTapScheme(BoardPosition cell)
    {
        if (SelectedCell is { } selected && Board.Tiles[selected] is { } tile && IsAtOrBeside(tile, cell))
        {
            bool isTap = cell == selected;
            if (!AllowsInput(selected) || !AllowsInput(cell)) return;
            if (isTap) pendingTap = cell;
            else if (!SwapNowOrSoon(tile, cell)) return;
            Select(null, wasSwap: !isTap);
            return;
        }
        Select(cell);

        static bool IsAtOrBeside(Tile tile, BoardPosition cell) => cell == tile.Position || tile.IsAdjacent(cell);
    }

    /// <summary>Handles a press that did not become a drag. It taps a tile that can be tapped, and chooses any other tile for a swap.</summary>
    void Click(BoardPosition cell, bool isNoTap)
    {
        bool hasTap = !isNoTap && Board.Tiles[cell] is { } tapped && tapped.TileArchetype.CanTap(tapped);
        if (!hasTap && SwapSelectedWith(cell))
        {
            Select(null, wasSwap: true);
            return;
        }
        // A tap without effect still puts off the next hint.
        if (!isNoTap) pendingTap = cell;
        Select(!hasTap && cell != SelectedCell && CanBePlayed(cell) ? cell : null);
    }

    /// <summary>Swaps the piece that was chosen first with its neighbour in the cell. Returns false when that is not possible.</summary>
    bool SwapSelectedWith(BoardPosition cell)
    {
        if (SelectedCell is not { } selected || Board.Tiles[selected] is not { } tile) return false;
        return tile.IsAdjacent(cell) && AllowsInput(selected) && SwapNowOrSoon(tile, cell);
    }

    void Select(BoardPosition? cell, bool wasSwap = false)
    {
        if (cell is { } chosen && Board.Tiles[chosen] is { Frozen: false }) OnTileSelectionChanged(chosen, selectionOn: true, wasSwap: false);
        OnTileSelectionChanged(SelectedCell, selectionOn: false, wasSwap);
        SelectedCell = cell;
        selectedTile = cell is { } place ? Board.Tiles[place] : null;
    }

    /// <summary>Lets the touched and the selected cell, and their frame, follow their pieces when these fall.</summary>
    void FollowFall()
    {
        // When the touched piece has gone, the finger still rests on its cell.
        if (touchedTile is { Removed: false }) TouchDownCell = Follow(TouchDownCell, touchedTile);
        SelectedCell = Follow(SelectedCell, selectedTile);

        BoardPosition? Follow(BoardPosition? from, Tile? tile)
        {
            if (from == null || tile == null) return from;
            if (!tile.Removed && tile.Position == from) return from;
            EventManager.Fire(this, new TileSelectionChangedEvent(!tile.Removed, tile.Position, tile.TileArchetype.Name, WasSwap: true));
            return tile.Removed ? null : tile.Position;
        }
    }

    /// <summary>True when a press on the cell does something. With an armed booster that is so for every cell of the board.</summary>
    bool CanBePressed(BoardPosition cell)
    {
        if (CanBePlayed(cell)) return true;
        return AllowsInput(cell) && Board.Tiles.Contains(cell) && InvokeAnyTrue(OnTileForceTap);
    }

    /// <summary>True when the piece in the cell can be swapped or tapped.</summary>
    bool CanBePlayed(BoardPosition cell)
    {
        if (!AllowsInput(cell) || Board.Tiles[cell] is not { } tile) return false;
        return tile is { CanSwap: true, TileArchetype.SwapType: not TileSwapType.Fixed } || tile.TileArchetype.CanTap(tile);
    }

    /// <summary>
    /// Tells by the direction of a drag which neighbour it means. The pointer's own place can mislead: a quick drag may go aside at first, or past the
    /// neighbour within a frame.
    /// </summary>
    BoardPosition FollowDrag(BoardPosition from, Vector2 way)
    {
        float x = Math.Abs(way.X);
        float y = Math.Abs(way.Y);
        if (MouseHoverCell == from || Math.Max(x, y) < ShortestDrag) return from;
        if (Math.Min(x, y) > MostAside * Math.Max(x, y)) return MouseHoverCell; // a diagonal names no neighbour
        return from + (x > y ? new BoardPosition(Math.Sign(way.X), 0) : new BoardPosition(0, -Math.Sign(way.Y)));
    }

    /// <summary>Turns the drag into a swap. Returns false when no swap is possible.</summary>
    bool TryDrag(BoardPosition from)
    {
        if (Board.Tiles[from] is not { } tile) return false;
        if (restrictedInputTiles.Count > 0)
        {
            if (Board.Tiles[MouseHoverCell] is not { } other) return false;
            if (!AllowsInput(tile.Position) || !AllowsInput(other.Position)) return false;
        }
        return SwapNowOrSoon(tile, MouseHoverCell);
    }

    /// <summary>
    /// Begins a swap. If its tiles still fall, or the last swap is on its way, it waits a moment for its turn. Returns false when no swap is possible.
    /// </summary>
    bool SwapNowOrSoon(Tile tile, BoardPosition to)
    {
        if (PendingSwap == null && IsCalm(tile) && IsCalm(Board.Tiles[to])) return TryCreateNewPendingSwap(tile, to);
        if (!tile.IsAdjacent(to)) return false;
        earlySwap = (tile, to - tile.Position, Time.Now + EarlySwapTime);
        return true;
    }

    void TryEarlySwap()
    {
        if (earlySwap is not { } swap) return;
        var to = swap.Tile.Position + swap.Way;
        bool isGone = swap.Tile.Removed || Time.Now > swap.LatestStart || !Board.Tiles.Contains(to);
        if (isGone)
        {
            earlySwap = null;
            return;
        }
        if (!MoveInputAllowed() || !IsCalm(swap.Tile) || !IsCalm(Board.Tiles[to])) return;
        earlySwap = null;
        TryCreateNewPendingSwap(swap.Tile, to);
    }

    static bool IsCalm(Tile? tile) => tile is null or { State: TileState.AtRest, Animating: false };

    /// <summary>Ends the drag. If it was no swap, nothing stays selected, as after a click on something that can't be moved.</summary>
    void EndDrag(bool isSwap)
    {
        // With wasSwap, only the touched piece shakes, and not the one that was selected before.
        if (!isSwap && TouchDownCell != null) Select(null, wasSwap: true);
        EndTouch(isSwap);
    }

    void EndTouch(bool wasSwap)
    {
        OnTileSelectionChanged(TouchDownCell, selectionOn: false, wasSwap);
        TouchDownCell = null;
    }

    /// <summary>Drops whatever waits. This never throws, because the game loop calls it after an error.</summary>
    void ClearPendingInput()
    {
        var dropped = PendingSwap;
        PendingSwap = null;
        pendingTap = null;
        earlySwap = null;
        if (dropped is not { } swap) return;
        Guard.Run(() => OnAfterTileSwapAttempted?.Invoke(swap, boardController.BoardCancelTokenSource.Token), "A swap that was dropped");
    }

    TileSwap CreateSwap(Tile tile, BoardPosition to) => Board.Positioning.TryGetTileAtPosition(to, out var other) ? new(tile, other) : new(tile, to);

    /// <summary>True when the player may touch the cell. Pieces of other sections can be seen at the edge, but not touched.</summary>
    bool AllowsInput(BoardPosition cell)
    {
        if (!Board.IsInPlay(cell)) return false;
        foreach (var tile in restrictedInputTiles)
            if (tile.Position == cell) return true;
        return restrictedInputTiles.Count == 0;
    }

    /// <summary>Looks for a cell of the board just beside the pointer, and makes it the <see cref="MouseHoverCell"/>.</summary>
    bool ForgiveEdge(Vector2 place)
    {
        foreach (var step in forgivenSteps)
        {
            var cell = WorldPositionToBoard(place + step);
            if (!Board.Tiles.Contains(cell)) continue;
            MouseHoverCell = cell;
            return true;
        }
        return false;
    }

    /// <summary>True when the interface lies over the pointer. For a drag its start counts, because it may end on the bars around the board.</summary>
    bool IsCovered(Vector2 place)
    {
        UIEvents.FindAt(TouchDownCell != null ? TouchStart : place, touchedInterface);
        return touchedInterface.Count > 0;
    }

    /// <summary>The finger that touches or has just left the screen; else the mouse.</summary>
    static Pointer? FindPointer()
    {
        var pointers = Input.Pointers;
        for (int i = 0; i < pointers.Count; i++)
            if (pointers[i].IsDown || pointers[i].WentUp) return pointers[i];
        return pointers.Count > 0 ? pointers[0] : null;
    }
}
