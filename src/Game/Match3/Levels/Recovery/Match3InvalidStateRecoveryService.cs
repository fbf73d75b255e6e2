namespace Lumavale.Match3;

/// <summary>
/// Helps when no shuffle gives a move: a power-up takes the place of some piece. It lands in the active section, where the player can use it, and not
/// on a piece that a goal still wants, unless there is no other.
/// </summary>
[Inject(typeof(Match3Service))]
public sealed class Match3InvalidStateRecoveryService : Component, IServiceAsync
{
    Match3Service match3Service = null!;
    TileFactory[] factories = [];

    /// <summary>The ids of the factories whose power-ups may come.</summary>
    public string[] RecoveryBombTileFactories { get; set; } = [];

    public string EssentialsLoadingMessage => "Loading recovery bomb tiles";

    public Task InitEssentials() => Task.CompletedTask;

    public Task InitFinal()
    {
        var step = new StartupStepRecorder("Service Initialization Final", nameof(Match3InvalidStateRecoveryService));
        factories = [.. RecoveryBombTileFactories.Select(Assets.TryLoad<TileFactory>).OfType<TileFactory>()];
        if (factories.Length == 0) throw new InvalidOperationException("No recovery bomb tile factories set on Match3InvalidStateRecoveryService");
        step.SendComplete();
        return Task.CompletedTask;
    }

    /// <summary>Replaces one piece of the present board with a power-up.</summary>
    public void RecoverNoPossibleMovesState()
    {
        if (match3Service.BoardController is { } controller) Recover(controller, factories);
        else EngineLog.Error("No board controller active on match-3 service, ignoring recovery call");
    }

    /// <summary>Replaces one piece with a power-up from one of the factories.</summary>
    public static void Recover(BoardController controller, IReadOnlyList<TileFactory> factories)
    {
        // Chance doesn't follow the board's seed: the same moves can bring another power-up.
        var factory = Chance.Pick(factories);
        var board = controller.BoardState;
        var places = FindPlaces(controller);
        if (places.Length == 0)
        {
            EngineLog.Error("Failed to find non-goal spawn position for recovery bomb tile, game failed");
            return;
        }
        var place = Chance.Pick(places);
        var old = board.Tiles[place];
        var powerUp = factory.CreateTile(place, board);
        old?.Remove();
        // A piece that has fallen in circles stays where it is, and so must the power-up in its place.
        powerUp.StepsFallen = old?.StepsFallen ?? 0;
        board.Spawning.SpawnTile(powerUp);
        board.Moves.NoMovesRecoveryCount++;
    }

    /// <summary>The positions to which a power-up can come; empty when the board can't be helped.</summary>
    public static BoardPosition[] FindPlaces(BoardController controller)
    {
        var board = controller.BoardState;
        var places = Enumerable.Range(0, board.Tiles.Slots.Length).Select(board.Tiles.PositionOf)
            .Where(position => board.IsFree(position) && board.Tiles[position]?.TileArchetype.HasTag(TileTag.StandardColour) != false).ToArray();
        // Empty places come second: from there the power-up might fall to where it is of no use.
        return Prefer(position => board.Tiles[position] != null, Prefer(position => !GoalAtPosition(position, controller), places));

        static BoardPosition[] Prefer(Predicate<BoardPosition> isBetter, BoardPosition[] places) =>
            Array.FindAll(places, isBetter) is { Length: > 0 } better ? better : places;
    }

    /// <summary>True when a goal that is not complete still wants the piece at the position.</summary>
    public static bool GoalAtPosition(BoardPosition position, BoardController controller) =>
        Array.Exists(controller.Goals, goal => !goal.GoalCompete() && goal.GoalAtPosition(controller.BoardState, position));
}
