using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Match3;

// Power-ups on their way to the board. Each takes the place of a plain piece that no goal wants.
public sealed partial class Match3BoosterService
{
    readonly OrderedDictionary<string, bool> loadedSingularPowerups = [];
    readonly Queue<string> fashionStreakIntroBoostersToApply = [];
    readonly Queue<string> nonFashionStreakIntroBoostersToApply = [];
    readonly Queue<string> midLevelBoosterQueue = [];

    /// <summary>Power-ups that were chosen before the level, are not free, and wait for a place.</summary>
    readonly HashSet<string> powerupsToPay = [];

    /// <summary>Positions that were found for chosen power-ups.</summary>
    readonly HashSet<BoardPosition> pregamePositions = [];

    readonly List<string> boostersToRevokeOnNextMove = [];

    /// <summary>The power-ups that the player has chosen for the next level; the value is true for a power-up that costs nothing.</summary>
    public IReadOnlyDictionary<string, bool> LoadedSingularPowerups => loadedSingularPowerups;

    public bool HasLoadedSingleBoosters => loadedSingularPowerups.Count > 0;

    /// <summary>The power-ups that were taken into the level that started last.</summary>
    public IReadOnlyList<string> AppliedPowerups { get; private set; } = [];

    /// <summary>Power-ups of a win streak that wait for a place.</summary>
    public IReadOnlyCollection<string> FashionStreakIntroBoostersToApply => fashionStreakIntroBoostersToApply;

    /// <summary>Chosen power-ups that wait for a place.</summary>
    public IReadOnlyCollection<string> NonFashionStreakIntroBoostersToApply => nonFashionStreakIntroBoostersToApply;

    /// <summary>True while power-ups of a continue wait for a place.</summary>
    public bool BoostersAreQueuedForApplication => midLevelBoosterQueue.Count > 0;

    /// <summary>Power-ups on the board that will be paid with the next move.</summary>
    public IReadOnlyList<string> BoostersToRemoveOnNextMove => boostersToRevokeOnNextMove;

    /// <summary>For developers: true when win streaks bring nothing.</summary>
    public bool DisableWinStreakRewards { get; set; }

    Match3AssetLoader AssetLoader => match3Service.settings.Match3AssetLoader ?? throw new InvalidOperationException("No asset loader has been assigned!");

    public bool SingleBoosterIsLoaded(string boosterType) => loadedSingularPowerups.ContainsKey(boosterType);

    /// <summary>Chooses a power-up for the next level, or takes the choice back.</summary>
    /// <param name="isUnlimited">True when the power-up is free for a time.</param>
    public void ToggleLoadedBooster(string boosterType, bool isUnlimited)
    {
        if (!loadedSingularPowerups.Remove(boosterType)) loadedSingularPowerups.Add(boosterType, isUnlimited);
    }

    public void ClearLoadedBoosters() => loadedSingularPowerups.Clear();

    /// <summary>Gives what the player's win streak has earned: moves at once, power-ups into their queue.</summary>
    public void FashionStreakBoosterQueueing()
    {
        if (DisableWinStreakRewards) return;
        var settings = BaseMatch3Settings.Instance;
        var player = match3Service.Match3Api.PlayerData;
        var boosters = new List<string>();
        if (!Match3TestLevel.IsInTestLevel && player.CurrentMatch3Level >= settings.WinStreakUnlockLevel)
        {
            // The first move resets the player's streak; only a win brings it back.
            int streak = match3Service.FirstMoveMade ? match3Service.PreviousWinStreak : player.CurrentStreak;
            foreach (var reward in settings.WinStreakRewards.Take(streak))
            {
                boosters.AddRange(reward.BoosterIds);
                match3Service.BoardController?.AddTurns(reward.ExtraTurns);
            }
        }
        Refill(fashionStreakIntroBoostersToApply, boosters);
    }

    /// <summary>Takes the chosen power-ups into the level, where they wait for a place.</summary>
    public void PregameBoosterConsumptionAndQueueing()
    {
        var chosenPowerups = loadedSingularPowerups.ToArray();
        ClearLoadedBoosters();
        if (chosenPowerups.Any(powerup => IsBooster(powerup.Key)))
            throw new InvalidOperationException("Attempted to apply a mid-game booster on level start which is not supported");
        if (match3Service.BoardController == null) return;
        powerupsToPay.UnionWith(chosenPowerups.Where(powerup => !powerup.Value).Select(powerup => powerup.Key));
        AppliedPowerups = [.. chosenPowerups.Select(powerup => powerup.Key)];
        Refill(nonFashionStreakIntroBoostersToApply, AppliedPowerups);
    }

    /// <summary>Places the power-ups of a continue. Those that find no place wait for the next continue, even in a later level.</summary>
    public void ApplyContinueBoosters(IEnumerable<ContinueBooster> continueBoosters)
    {
        if (match3Service.BoardController == null) return;
        foreach (string id in Shuffled(continueBoosters.SelectMany(booster => Enumerable.Repeat(booster.Type, booster.Amount))))
            midLevelBoosterQueue.Enqueue(id);
        ApplyMidLevelPendingBoosters();
    }

    public void ApplyMidLevelPendingBoosters()
    {
        if (FindPositionsForQueuedBoosters(BoosterQueueType.midLevel) is { } positions) ReplaceTiles(positions);
    }

    /// <summary>Takes power-ups out of their queue as long as the next one finds a place. Returns the position of each; null without a board.</summary>
    public OrderedDictionary<BoardPosition, string>? FindPositionsForQueuedBoosters(BoosterQueueType queueType)
    {
        if (match3Service.BoardController is not { BoardState: var board }) return null;
        var positions = new OrderedDictionary<BoardPosition, string>();
        var queue = QueueOf(queueType);
        while (queue.TryPeek(out string? id) && FindPosition(board, id, positions.Keys) is { } position)
        {
            positions.Add(position, queue.Dequeue());
            if (queueType == BoosterQueueType.nonFashionBoost) pregamePositions.Add(position);
        }
        return positions;
    }

    /// <summary>Puts power-ups that had been given a position back into their queue, at its end.</summary>
    public void ReturnToQueue(BoosterQueueType queueType, IReadOnlyDictionary<BoardPosition, string> positions)
    {
        pregamePositions.ExceptWith(positions.Keys);
        foreach (string id in positions.Values) QueueOf(queueType).Enqueue(id);
    }

    /// <summary>Turns the pieces at the positions into power-ups, one after another. The board may go on meanwhile.</summary>
    public void ReplaceTiles(IReadOnlyDictionary<BoardPosition, string> positions, bool isVertical = false)
    {
        var board = match3Service.BoardController?.BoardState ?? throw new InvalidOperationException("No active board controller found!");
        Replace().Forget("Placing power-ups");

        async Task Replace()
        {
            foreach (var (position, id) in positions)
            {
                var factories = await Task.WhenAll(
                    AssetLoader.GetBoosterFactoryAssetIDs(id, isVertical).Select(factory => AssetLoader.LoadAsset<TileFactory>(factory)));
                // In the middle of a cascade there may be no piece at rest.
                while (match3Service.BoardController?.BoardState == board && !TryPlace(board, position, id, factories)) await Wait.NextFrame();
                if (match3Service.BoardController?.BoardState != board) return;
            }
            if (positions.Count > 0) match3Service.BoardUI?.ForceNextTick();
        }
    }

    /// <summary>Called when the player has moved: pays the chosen power-ups that are on the board.</summary>
    public void ConsumeOnNextMoveBoosters()
    {
        if (boostersToRevokeOnNextMove.Count == 0) return;
        Charge(boostersToRevokeOnNextMove).Forget();
        boostersToRevokeOnNextMove.Clear();
    }

    /// <summary>True for a plain piece that is at rest and in play, that the player and a shuffle may move, and that no goal wants.</summary>
    public static bool CanReplaceTile(Tile tile, BoardState board)
    {
        if (tile.State != TileState.AtRest || !HasPlainPiece(tile.Position, board)) return false;
        return !board.Moves.PreventShufflePositions.Contains(tile.Position) && board.GivesWay(tile, sparesColours: true);
    }

    Queue<string> QueueOf(BoosterQueueType queueType) => queueType switch
    {
        BoosterQueueType.fashionBoost => fashionStreakIntroBoostersToApply,
        BoosterQueueType.nonFashionBoost => nonFashionStreakIntroBoostersToApply,
        BoosterQueueType.midLevel => midLevelBoosterQueue,
        _ => [],
    };

    /// <summary>
    /// Puts a power-up on the board, or gives it up when a board at rest has no place for it. False when it has to wait: for a place, or for a swap that might
    /// lose its match to the power-up.
    /// </summary>
    bool TryPlace(BoardState board, BoardPosition planned, string id, TileFactory?[] factories)
    {
        if (match3Service.BoardUI is { HasPendingSwap: true }) return false;
        // The player may have moved meanwhile. A cell that is empty now is not free: a falling piece, or a power-up that is being made, will come there.
        bool canUsePlanned = board.Tiles[planned] is { } present && CanReplaceTile(present, board);
        var found = canUsePlanned ? planned : FindPosition(board, id, []);
        if (found == null && !board.AtRest) return false;
        bool isPregame = pregamePositions.Remove(planned);
        if (found is not { } position)
        {
            EngineLog.Error($"There is no place left for {id}");
            return true;
        }

        board.Tiles[position]?.Remove();
        board.Tiles[position] = null;
        var powerUp = factories[board.Random.NextInt(factories.Length)]!.CreateTile(position, board);
        powerUp.PreventFallSpawn = true;
        if (board.FirstTick) board.PlaceTile(powerUp);
        else board.Spawning.SpawnTile(powerUp);
        if (isPregame && powerupsToPay.Remove(id)) boostersToRevokeOnNextMove.Add(id);
        return true;
    }

    // A random position. A disco ball needs a neighbour that it can be swapped with.
    static BoardPosition? FindPosition(BoardState board, string id, ICollection<BoardPosition> taken)
    {
        return board.Random.Shuffled(board.TilesInPlay.Where(IsCandidate)) is [var first, ..] ? first.Position : null;

        bool IsCandidate(Tile tile)
        {
            if (taken.Contains(tile.Position) || !CanReplaceTile(tile, board)) return false;
            if (board.Positioning.AnyCellHasTag(tile.Position, CellTag.Blocker)) return false;
            return id != BoosterIds.DiscoBall || HasSwappableNeighbour(board, tile.Position);
        }
    }

    static bool HasSwappableNeighbour(BoardState board, BoardPosition position)
    {
        foreach (var direction in DirectionUtils.Directions)
            if (HasPlainPiece(DirectionUtils.AddDirection(position, direction), board)) return true;
        return false;
    }

    static bool HasPlainPiece(BoardPosition position, BoardState board) =>
        board.IsFree(position) && board.Tiles[position] is StandardColour_Tile { Colour: not TileColour.Wildcard };

    // Power-ups that an earlier board did not get are not paid.
    void ForgetPlacements()
    {
        powerupsToPay.Clear();
        pregamePositions.Clear();
        boostersToRevokeOnNextMove.Clear();
    }

    static void Refill(Queue<string> queue, IEnumerable<string> boosterIds)
    {
        queue.Clear();
        var settings = BaseMatch3Settings.Instance;
        foreach (string id in Shuffled(boosterIds.SelectMany(id => Enumerable.Repeat(id, settings.GetBoosterSettings(id).SpawnCount)))) queue.Enqueue(id);
    }

    static IEnumerable<string> Shuffled(IEnumerable<string> boosterIds) => boosterIds.OrderBy(_ => Chance.Value);
}
