using System.Numerics;

namespace Lumavale.Match3.View;

// Falls have no tween. Each frame the view goes on a little, faster and faster, behind the tile ahead of it; at the end of each cell it asks the board for the
// next one, so that it never stops on its way.
public abstract partial class TweenTransform_TileViewArchetype<TileType, TileViewType>
{
    /// <summary>The longest leg in cells. Over a longer way the view jumps.</summary>
    const float LongestLeg = 2;

    /// <summary>Distance from its end, in cells, at which a leg is over.</summary>
    const float Arrived = .05f;

    async Task RunFallAnimation(TileType tile, TileViewType tileView)
    {
        if (tileView.Destroyed) return;
        var target = BoardUI.BoardToLocalPosition(tile.Position);
        if (tileView.Falling) tileView.QueuedFalls.Enqueue(target);
        else
        {
            tileView.EndCurrentAnimation(forceKillTween: false);
            BeginLeg(target, tileView);
        }
        if (tileView.FallingCompletionSource is { } landed) await landed.Task;
    }

    void BeginLeg(Vector2 target, TileViewType tileView)
    {
        var from = tileView.Falling ? tileView.FallPosition : tileView.Position;
        if (FindPortal(from, target) is { } portal)
        {
            tileView.Opening = portal.Entrance;
            tileView.Beyond = (portal.Exit, target);
            target = portal.Entrance;
        }
        HeadFor(target, tileView);
    }

    /// <summary>Returns the edges at which a leg leaves its cell and enters the next one, if it leads through a portal; null for all others.</summary>
    (Vector2 Entrance, Vector2 Exit)? FindPortal(Vector2 from, Vector2 to)
    {
        if (GroundAt(from) is not { } start || GroundAt(to) is not { } end) return null;
        bool isNeighbour = end.BoardPosition == DirectionUtils.AddDirection(start.BoardPosition, start.Gravity);
        if (isNeighbour || start.CellArchetype.GetFallPosition(start, BoardState) != end.BoardPosition) return null;
        return (BoardUI.BoardToLocalPosition(start.BoardPosition) + HalfDown(start), to - HalfDown(end));

        Cell? GroundAt(Vector2 place) => BoardState.Positioning.GetCellAtPosition(((int)MathF.Round(place.X), (int)MathF.Round(-place.Y)));

        static Vector2 HalfDown(Cell cell) => BoardUI.BoardToLocalPosition(DirectionUtils.GetDirectionVector(cell.Gravity)) / 2;
    }

    void HeadFor(Vector2 target, TileViewType tileView)
    {
        var way = target - tileView.Position;
        tileView.FallPosition = target;
        if (way.Length() > LongestLeg)
        {
            tileView.Position = target;
            tileView.EndFall();
            return;
        }
        if (!tileView.Falling)
        {
            tileView.Falling = true;
            tileView.FallStarted = false;
            tileView.FallingCompletionSource = new();
        }
        tileView.FallDirection = Unit(way);
        bool isOblique = way.X != 0 && way.Y != 0;
        // A way of less than half a cell only corrects the place.
        tileView.FallingDiagonally = isOblique && Math.Max(Math.Abs(way.X), Math.Abs(way.Y)) > .5f;
        EventManager.Fire(this, new TileFallEvent());
    }

    /// <summary>Moves the view on, once for each tick of the board.</summary>
    void UpdateFall(TileType tile, TileViewType tileView)
    {
        if (tileView.FallUpdateTick == BoardState.TickCount) return;
        tileView.FallUpdateTick = BoardState.TickCount;
        var settings = AnimationSettings;
        tileView.LooksAhead = true;
        var ahead = FindFallAhead(tile);
        tileView.LooksAhead = false;
        if (!tileView.FallStarted)
        {
            if (ahead != null && (!ahead.FallStarted || Time.Now - ahead.FallTime < settings.FallDelay)) return;
            tileView.FallStarted = true;
            tileView.FallTime = Time.Now;
            if (tileView.FallDuration == 0)
                tileView.FallDuration = ahead == null
                    ? -settings.FallStagger * StaggerOf(tile.Position.X)
                    : Math.Min(0, ahead.FallDuration - settings.FallDelay);
        }
        tileView.FallDuration += Time.Delta;
        if (tileView.FallDuration < 0) return;

        var direction = tileView.FallDirection;
        tileView.Position -= tileView.SpawnPositionOffset * direction;
        tileView.SpawnPositionOffset = 0;
        float remaining = Vector2.Distance(tileView.Position, tileView.FallPosition);
        float speed = settings.FallSpeedCurve.Evaluate(tileView.FallDuration) * (tileView.FallingDiagonally ? settings.DiagonalFallSpeed : 1);
        float step = Math.Clamp(speed * Time.Delta, 0, 1);
        if (ahead != null) step -= GetLackOfDistance(tileView, ahead, tileView.Position + step * direction, settings.FallDelay);
        tileView.Position += step * direction;
        remaining -= step;

        if (tileView.UseTileFallHidePosition)
            tileView.Scale = Vector2.Dot(tileView.TileFallHidePosition - tileView.Position, direction) > 0 ? Vector2.Zero : Vector2.One;
        if (tileView.Opening is { } opening) tileView.Scale = new(MathF.Sqrt(Math.Min(1, 2 * Vector2.Distance(tileView.Position, opening))));
        if (remaining <= Arrived) EndLeg(tile, tileView);
    }

    /// <summary>The share of the stagger for a column, from 0 to 1. Neighbours never have the same.</summary>
    static float StaggerOf(int column) => column * 3 % 5 / 4f;

    /// <summary>
    /// Returns how far the view must stay back, because it comes too near to the view ahead; else 0. A view that is too near also slows down to the speed of
    /// the view ahead.
    /// </summary>
    static float GetLackOfDistance(TileViewType tileView, TweenTransform_TileViewData ahead, Vector2 place, float fallDelay)
    {
        var between = ahead.Position - place;
        float distance = between.Length();
        if (distance >= 1) return 0;
        bool isStraightAhead = Vector2.Dot(Unit(between), tileView.FallDirection) > .95f;
        if (!isStraightAhead) return 0;
        tileView.FallDuration = Math.Min(tileView.FallDuration, ahead.FallDuration - fallDelay);
        return 1 - distance;
    }

    /// <summary>
    /// Finds the falling view of the tile that went this way before, and lets that view take its step of this tick first. Null when there is none.
    /// </summary>
    TweenTransform_TileViewData? FindFallAhead(TileType tile)
    {
        var board = BoardState;
        var position = tile.Position;
        // The steps are limited, because cells may point at each other in a circle.
        for (int steps = board.Tiles.Slots.Length; steps > 0; steps--)
        {
            if (board.Positioning.GetCellAtPosition(position) is not { } cell) return null;
            var next = cell.LastTileFallPosition;
            if (next == tile.Position || !board.Tiles.Contains(next)) return null;
            if (board.Tiles[next] is not { } ahead)
            {
                position = next;
                continue;
            }
            if (BoardUI.GetTileViewData(ahead) is not TweenTransform_TileViewData { Falling: true, LooksAhead: false } view) return null;
            if (view.FallUpdateTick != board.TickCount) BoardUI.ForceUpdateTileView(ahead);
            return view.Falling ? view : null;
        }
        return null;
    }

    void EndLeg(TileType tile, TileViewType tileView)
    {
        if (tileView.UseTileFallHidePosition)
        {
            tileView.UseTileFallHidePosition = false;
            tileView.Scale = Vector2.One;
        }
        if (tile.State == TileState.Destroyed || tileView.Destroyed)
        {
            tileView.EndFall();
            return;
        }
        if (tileView.Beyond is { } beyond)
        {
            tileView.Position = beyond.Opening;
            tileView.Scale = Vector2.Zero;
            tileView.Opening = beyond.Opening;
            tileView.Beyond = null;
            HeadFor(beyond.Target, tileView);
            return;
        }
        tileView.LeavePortal();
        // Asks the board whether the tile falls on. If so, the next leg is in the queue now.
        if (tileView.QueuedFalls.Count == 0) BoardState.Positioning.UpdateFallingTile(tile, ignoreCurrentState: true);
        if (tileView.QueuedFalls.TryDequeue(out var next))
        {
            BeginLeg(next, tileView);
            return;
        }
        tileView.Position = tileView.FallPosition;
        tileView.EndFall();
    }

    /// <summary>Squashes the tile when it has landed, and lets it bounce. The task does not wait for the bounce.</summary>
    async Task RunTileLandedAnimation(TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        tileView.LandID++;
        int landing = tileView.LandID;
        while (tileView is { Falling: true, Destroyed: false })
            if (await Wait.NextFrame(cancellationToken).OrCancelled()) return;
        // If something else moves the view by now, the tile does not bounce.
        if (tileView.Destroyed || cancellationToken.IsCancellationRequested) return;
        if (landing != tileView.LandID || tileView.ViewState != ViewState.AtRest) return;

        tileView.FallDuration = 0;
        var settings = AnimationSettings;
        var gravity = BoardState.Positioning.GetCellAtPosition(tile.Position, mustHoldTiles: true)?.Gravity ?? Direction.Down;
        var down = BoardUI.BoardToLocalPosition(DirectionUtils.GetDirectionVector(gravity));
        var rest = BoardUI.BoardToLocalPosition(tile.Position);
        var along = Vector2.Abs(down);
        tileView.Position = rest;
        float progress = 0;
        tileView.CompleteLastTween = true;
        tileView.ActiveTween = Tweens.To(() => progress, Show, 1, settings.LandDuration)
            .Eased(Ease.Linear).Manual().OnEnd(() => tileView.ActiveTween = default);
        EventManager.Fire(this, new TileLandedEvent());

        void Show(float value)
        {
            progress = value;
            float squash = settings.LandSquishCurve.Evaluate(value);
            float bounce = settings.LandBounceCurve.Evaluate(value);
            if (!tileView.Falling) tileView.Position = rest + (squash / 2 - bounce) * down;
            tileView.Scale = Vector2.One - squash * along;
        }
    }

    /// <summary>
    /// Lets a new tile follow the tile ahead, if that tile still falls. The new tile gets the distance and the speed that it would have if both had fallen all
    /// the way.
    /// </summary>
    void FollowTileAhead(TileType tile, TileViewType tileView)
    {
        var board = BoardState;
        if (board.Positioning.GetCellAtPosition(tile.Position) is not { LastTileFallPosition: { X: >= 0 } next } || next == tile.Position) return;
        if (!board.Positioning.TryGetTileAtPosition(next, out var ahead)) return;
        if (BoardUI.GetTileViewData(ahead) is not TweenTransform_TileViewData { Falling: true } view) return;
        var settings = AnimationSettings;
        tileView.FallDuration = Math.Max(0, view.FallDuration - settings.FallDelay);
        if (tileView.FallDuration > 0)
            tileView.SpawnPositionOffset = Integrate(settings.FallSpeedCurve, view.FallDuration) - Integrate(settings.FallSpeedCurve, tileView.FallDuration);
    }

    /// <summary>The distance fallen in this time.</summary>
    static float Integrate(Curve speed, float seconds)
    {
        const int steps = 10;
        float step = seconds / steps;
        float sum = (speed.Evaluate(0) + speed.Evaluate(seconds)) / 2;
        for (int i = 1; i < steps; i++) sum += speed.Evaluate(i * step);
        return sum * step;
    }

    static Vector2 Unit(Vector2 way) => way.Length() > 1e-5f ? Vector2.Normalize(way) : Vector2.Zero;
}
