using System.Numerics;

namespace Lumavale.Match3.View;

// Passes the animations that the rules ask for on to the views, and converts positions on the board to places in the scene.
public sealed partial class BoardUI
{
    readonly AnimationLimits animationLimits = new();

    public Task RunAnimation(TileAnimationEvent request)
    {
        var tile = request.Tile;
        if (request.AnimType == BoardAnimations.TileDestroyed)
        {
            var shown = (GetTileViewData(tile) as SceneObject_TileViewData)?.SceneObject;
            // Events count tiles by this message, so it is sent even when nothing of the tile is on the screen.
            var place = shown.Exists() ? shown.Position : default;
            EventManager.Fire(this, new TileDestroyedEvent(tile, new(place, 0), request.Target));
        }
        TryCreateViewIfMissing(tile);
        if (!tileViews.TryFind(tile, out var view)) return Task.CompletedTask;
        // The tile's icon leaves for its goal before the goal counts the tile.
        if (request.AnimType is BoardAnimations.TileMatched or BoardAnimations.TileDestroyed) SendAhead(view);
        return view.ViewArchetype.RunAnimation(request, tile, view.ViewData, boardController, boardController.BoardCancelTokenSource.Token);
    }

    public Task RunAnimation(CellAnimationEvent request)
    {
        var cell = request.Cell;
        if (request.AnimType == BoardAnimations.CellDestroyed)
        {
            var shown = (GetCellViewData(cell) as SceneObject_CellViewData)?.SceneObject;
            if (shown.Exists()) EventManager.Fire(this, new CellDestroyedEvent(cell, new(shown.Position, 0)));
        }
        TryCreateViewIfMissing(cell);
        if (!cellViews.TryFind(cell, out var view)) return Task.CompletedTask;
        return view.ViewArchetype.RunAnimation(request, cell, view.ViewData, boardController, boardController.BoardCancelTokenSource.Token);
    }

    /// <summary>Returns a task that ends with the animation, or when that takes unreasonably long.</summary>
    internal Task LimitAnimation(Task animation, string name, object piece) => animationLimits.Limit(animation, name, piece);

    /// <summary>Converts a position to a place in the board container. Rows count downward, while the container's y grows upward.</summary>
    public static Vector2 BoardToLocalPosition(BoardPosition position) => new(position.X, -position.Y);

    /// <summary>Returns zero when the board is gone.</summary>
    public Vector2 BoardToWorldPosition(BoardPosition position) => BoardContainer.Exists() ? BoardContainer.ToWorld(BoardToLocalPosition(position)) : default;

    /// <summary>Returns the position of the nearest cell. A place halfway between two belongs to the one with the even number.</summary>
    public static BoardPosition LocalPositionToBoard(Vector2 position) => new((int)MathF.Round(position.X), -(int)MathF.Round(position.Y));

    /// <inheritdoc cref="LocalPositionToBoard"/>
    public BoardPosition WorldPositionToBoard(Vector2 position) => BoardContainer.Exists() ? LocalPositionToBoard(BoardContainer.ToLocal(position)) : default;
}
