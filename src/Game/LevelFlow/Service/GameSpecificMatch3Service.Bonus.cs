using System.Numerics;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.LevelFlow;

// The bonus of a won level: the moves that are left fly to the board as power-ups, and then all power-ups go off.
public sealed partial class GameSpecificMatch3Service
{
    const int MostPasses = 1000, RaysWithoutMoveLimit = 3;

    /// <summary>Seconds from one power-up to the next.</summary>
    const float DetonationTime = .5f;

    /// <summary>Seconds for which a ray fades.</summary>
    const float RayFadeTime = 1;

    CancellationTokenSource? cancelEOR;

    /// <summary>The time at which the bonus of the level began, in unscaled seconds.</summary>
    public static double EoRStartedTime { get; set; }

    /// <summary>Ends the bonus early, when the player has seen enough of it.</summary>
    public void SkipEOR() => cancelEOR?.Cancel();

    /// <summary>Plays the bonus until it ends, until <see cref="SkipEOR"/>, or until the level is left.</summary>
    public Task RunEndOfRoundBonusSequence()
    {
        cancelEOR = new();
        return RunEndOfRoundBonusSequence(immediate: false, cancelEOR.Token);
    }

    /// <param name="immediate">True when nobody watches: the board then ticks without pauses. The game itself always passes false.</param>
    public async Task RunEndOfRoundBonusSequence(bool immediate, CancellationToken token)
    {
        if (BoardController is not { } controller || BoardUI == null) return;
        var board = controller.BoardState;
        try
        {
            board.ToggleEORSequence();
            EoRStartedTime = Time.UnscaledNow;
            foreach (var powerUp in board.TilesInPlay.OfType<Bomb_Tile>()) powerUp.Hold(this, TileHold.InPlace); // for good: the level is over
            await FireRays(board, token);
            await Detonate(board, immediate, token);
            await Wait.Seconds(ViewLibrary.AnimationSettings.EOREndDelay, token);
        }
        catch (OperationCanceledException) { }
        catch (Exception error) { EngineLog.Exception(error, "The bonus of the level"); }
        Announce(new EOREndedEvent());
    }

    // ---- Rays ----

    async Task FireRays(BoardState board, CancellationToken token)
    {
        var controller = BoardController!;
        int movesPerRay = BaseMatch3Settings.Instance.TurnsPerEORBomb;
        int number =
            controller.Level.InfiniteTurns ? RaysWithoutMoveLimit
            : movesPerRay <= 0 ? 0
            : (int)MathF.Ceiling(controller.TurnsRemaining / (float)movesPerRay);
        var places = board.TilesInPlay
            .Where(tile => tile is StandardColour_Tile { IsFree: true })
            .Select(tile => (tile.Position, Order: board.Random.NextFloat())).ToList();
        var start = (BoardUI!.GoalUI ?? throw new InvalidOperationException("No GoalUI")).GetTurnTargetPosition();
        List<Task> rays = [];
        foreach (var (place, _) in places.OrderBy(place => place.Order).Take(number))
        {
            if (BoardController != controller) break;
            var ray = ViewLibrary.MoveConversionRay.Instantiate();
            ray.Position = start;
            rays.Add(PlayRay(ray, place, controller, token));
            await Wait.Seconds(ViewLibrary.AnimationSettings.EORRayDelay, token).OrCancelled();
        }
        await Task.WhenAll(rays);
    }

    /// <summary>Uses up moves, flies the ray to its target, and turns the piece there into a power-up.</summary>
    async Task PlayRay(SceneObject ray, BoardPosition target, BoardController controller, CancellationToken token)
    {
        controller.TurnsMade += BaseMatch3Settings.Instance.TurnsPerEORBomb;
        if (controller.TurnsRemaining < 0) controller.SetRemainingTurns(0);

        var end = BoardUI!.BoardToWorldPosition(target);
        while (!token.IsCancellationRequested && ray.Exists())
        {
            var way = end - ray.Position;
            float step = Time.Delta * ViewLibrary.AnimationSettings.EORRaySpeed;
            // A ray that can't move counts as arrived.
            if (way.Length() <= step || step <= 0) break;
            ray.Position += Vector2.Normalize(way) * step;
            await Wait.NextFrame(token).OrCancelled();
        }
        if (ray.Exists()) ray.Position = end;
        DestroyDelayed(ray, RayFadeTime, token).Forget(ray.Name);
        if (BoardController != controller) return;

        var board = controller.BoardState;
        string[] kinds = ["Homing", "Rocket", "Bomb"];
        var assets = settings.Match3AssetLoader!;
        var factories = assets.GetBoosterFactoryAssetIDs(kinds[board.Random.NextInt(kinds.Length)]);
        var factory = await assets.LoadAsset<TileFactory>(factories[board.Random.NextInt(factories.Count)]);
        board.Tiles[target]?.Remove();
        board.Tiles[target] = null;
        var powerUp = factory!.CreateTile(target, board);
        powerUp.Hold(this, TileHold.InPlace);
        powerUp.PreventFallSpawn = true;
        board.Spawning.SpawnTile(powerUp);
        EventManager.Fire(this, new EORStartedEvent());
        EventManager.Fire(this, new EORTileSpawnedEvent());
    }

    static async Task DestroyDelayed(SceneObject ray, float delay, CancellationToken token)
    {
        await Wait.Seconds(delay, token).OrCancelled();
        ray.Destroy();
    }

    // ---- Power-ups ----

    /// <summary>
    /// Sets off one power-up after another, also those that are made meanwhile, until the board rests. Those that a spawner has made stay, because they might
    /// come without end.
    /// </summary>
    static async Task Detonate(BoardState board, bool immediate, CancellationToken token)
    {
        for (int passes = 0; passes < MostPasses; passes++)
        {
            token.ThrowIfCancellationRequested();
            bool isDiscoBallAtWork = board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag) != 0;
            var next = board.TilesInPlay.OfType<Bomb_Tile>().FirstOrDefault(powerUp =>
                powerUp is { Exploded: false, State: TileState.AtRest, CreationSource: not CreationSource.Spawner }
                && !(isDiscoBallAtWork && powerUp.BombType == BombType.DiscoBall));
            next?.TileArchetype.OnTapped(next, board);
            if (board.AtRest) return;
            if (immediate) board.Tick();
            else await Wait.Seconds(DetonationTime, token);
        }
    }
}
