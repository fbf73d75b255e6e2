using System.Numerics;

namespace Lumavale.Match3.View;

// Rockets: a launch on the power-up's cell, from which pieces fly along rows and columns, each with a trail.
public sealed partial class Match3EffectsService
{
    /// <summary>Number of cells that a rocket flies on beyond the edge, if nothing stops it.</summary>
    const int WayPastEdge = 11;

    /// <summary>Seconds that a trail has to fade.</summary>
    const float TrailFadeTime = .5f;

    static readonly BoardPosition up = new(0, -1), down = new(0, 1), left = new(-1, 0), right = new(1, 0);

    public Task SpawnDuelRockets(bool horizontal, BoardPosition startPosition, CancellationToken cancellationToken) => Launch(
        duelRocketRecycler ?? throw new InvalidOperationException("duelRocketRecycler is null"), startPosition, cancellationToken,
        launch => launch.Object.Rotation = horizontal ? 0 : 90,
        launch => [(launch.GetPen(Direction.Right), horizontal ? right : up), (launch.GetPen(Direction.Left), horizontal ? left : down)]);

    public Task SpawnQuadRockets(BoardPosition startPosition, SceneObject_TileViewData tileViewData, CancellationToken cancellationToken) => Launch(
        quadRocketRecycler ?? throw new InvalidOperationException("quadRocketRecycler is null"), startPosition, cancellationToken,
        launch => launch.MatchSprite(tileViewData),
        launch => [(launch.GetPen(Direction.Up), up), (launch.GetPen(Direction.Down), down),
            (launch.GetPen(Direction.Right), right), (launch.GetPen(Direction.Left), left)]);

    async Task Launch(
        SceneObjectRecycler pool, BoardPosition start, CancellationToken token, Action<RocketLaunchPFX> prepare,
        Func<RocketLaunchPFX, (SceneObject Pen, BoardPosition Direction)[]> findPens)
    {
        if (Board == null) return;
        var launched = pool.GetNew();
        (SceneObject Pen, BoardPosition Direction)[] pens = [];
        Vector2[] rests = [];
        try
        {
            launched.LocalPosition = BoardUI.BoardToLocalPosition(start);
            var launch = launched.Get<RocketLaunchPFX>() ?? throw new InvalidOperationException(launched.Name + " is missing RocketLaunchPFX component");
            prepare(launch);
            launch.PlayAnimator();
            await Wait.Seconds(launch.LaunchAnimationTime, token);
            if (!launched.Exists()) return;
            launch.StopAnimator();
            launch.TurnInitialRocketOff();
            pens = findPens(launch);
            rests = [.. pens.Select(entry => entry.Pen.LocalPosition)];
            await Task.WhenAll(pens.Select(entry => SpawnRocketPFX(start, entry.Direction, entry.Pen, token)));
        }
        finally
        {
            pool.Release(launched);
            for (int i = 0; i < rests.Length; i++)
                if (pens[i].Pen.Exists()) pens[i].Pen.LocalPosition = rests[i];
        }
    }

    /// <summary>Flies one rocket until something stops it or it has left the screen.</summary>
    /// <param name="pen">The object that flies; null for a rocket from the pool.</param>
    /// <param name="offset">Where the rocket starts, counted from the middle of the cell.</param>
    public async Task SpawnRocketPFX(
        BoardPosition startPosition, BoardPosition direction, SceneObject? pen, CancellationToken cancellationToken, Vector2 offset = default)
    {
        if (!HasBoard) return;
        var pool = PoolOf(Match3PFXType.Rocket);
        var rocket = pen ?? pool.GetNew();
        var way = BoardUI.BoardToLocalPosition(FindRocketEnd(startPosition, direction)) - (BoardUI.BoardToLocalPosition(startPosition) + offset);
        if (pen == null)
        {
            rocket.LocalPosition = BoardUI.BoardToLocalPosition(startPosition) + offset;
            rocket.Rotation = DirectionUtils.DirectionToRotation(DirectionUtils.VectorToDirection(direction));
        }
        var trail = rocket.GetBelow<Match3PFXSpawner>(includeInactive: true)
            ?? throw new InvalidOperationException("No particle system found on " + rocket.Name);
        var picture = rocket.GetBelow<Sprite>();
        if (picture != null) picture.Enabled = true;
        trail.Object.SetActive(true);
        Board.PushPieces(startPosition, direction, amount: .12f, reach: 1.7f);
        try
        {
            float seconds = way.Length() / Settings.RowBombSpreadAnimationSpeed;
            await rocket.MoveTo(rocket.Position + way, seconds).Eased(Settings.RowBombSpreadAnimationCurve).Wait(cancellationToken);
            if (!rocket.Exists()) return;
            if (picture != null) picture.Enabled = false;
            trail.Object.SetActive(false);
            await Wait.Seconds(TrailFadeTime, cancellationToken).OrCancelled();
        }
        finally
        {
            if (pen == null) pool.Release(rocket);
        }
    }

    /// <summary>Returns the position of the first piece that stops blasts, or one far beyond the edge.</summary>
    BoardPosition FindRocketEnd(BoardPosition start, BoardPosition direction)
    {
        var tiles = match3Service!.BoardController!.BoardState.Tiles;
        for (var position = start; ; position += direction)
        {
            var next = position + direction;
            if (!tiles.Contains(next)) return new(position.X + direction.X * WayPastEdge, position.Y + direction.Y * WayPastEdge);
            if (!BombDamage.PropogateDamage(tiles[next])) return next;
        }
    }
}
