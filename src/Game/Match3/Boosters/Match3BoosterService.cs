using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Tutorial;

namespace Lumavale.Match3;

/// <summary>
/// The boosters that a player owns: those that are used by hand during a level, and power-ups that come onto the board with a level, a win streak or a
/// continue. This service knows which of them are chosen, in the hand, waiting for a place, and used. Each is paid when it has worked, and only then. The other
/// files of this class place power-ups and translate ids.
/// </summary>
[DependsOn(typeof(IGameMatch3Service))]
public sealed partial class Match3BoosterService : IServiceAsync
{
    readonly List<BoosterArchetype> boosterArchetypes = [];
    readonly List<UsedPowerup> usedPowerups = [];
    readonly Dictionary<string, int> currentLevelBoostersUsedCount = [];
    IGameMatch3Service match3Service = null!;
    BoosterLedger ledger = null!;

    public string EssentialsLoadingMessage => "Loading Match-3 Items";

    /// <summary>The booster in the player's hand; null when there is none.</summary>
    public string? EnabledBooster { get; private set; }

    /// <summary>The booster that is acting on the board right now; null when none is. The board takes no input meanwhile.</summary>
    public BoosterArchetype? ActiveBooster => boosterArchetypes.Find(booster => booster.BoosterActive);

    public bool BoosterIsActive => ActiveBooster != null;

    /// <summary>The power-ups that were used on the current board, in the order of their first use.</summary>
    public IReadOnlyList<UsedPowerup> UsedPowerups => usedPowerups;

    /// <summary>Number of uses of each booster since play began, or went on after a continue.</summary>
    public IReadOnlyDictionary<string, int> CurrentLevelBoostersUsedCount => currentLevelBoostersUsedCount;

    /// <summary>Number of payments that are being sent. While there are any, the player's counts are not final.</summary>
    public int ConsumedBoostersAwaitingServerResponseCount => ledger.SendingCount;

    public async Task InitEssentials()
    {
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(Match3BoosterService));
        ledger = new(match3Service.Match3Api);
        foreach (var booster in await Task.WhenAll(AssetLoader.BoosterArchetypes.Select(id => AssetLoader.LoadAsset<BoosterArchetype>(id, permanent: true))))
        {
            if (booster == null) continue;
            boosterArchetypes.Add(booster);
            booster.Init();
        }
        foreach (string id in BoosterTypes.AllPregamePowerupTypes.SelectMany(type => AssetLoader.GetBoosterFactoryAssetIDs(type)))
            AssetLoader.LoadAsset<TileFactory>(id, permanent: true).Forget();

        EventManager.Listen<LevelBoardCreatedEvent>((_, _) => OnBoardCreated());
        EventManager.Listen<LevelStartedEvent>((_, _) => OnLevelStarted());
        EventManager.Listen<M3_Play_BoosterBoardTapEvent>((_, _) => ClearEnabledBooster()); // the booster has begun to act
        EventManager.Listen<M3_Play_BoosterAppliedEvent>((_, use) => ConsumeBooster(use.BoosterType).Forget());
        step.SendComplete();
    }

    /// <summary>Pays what the last run has left unpaid, before the player can buy anything.</summary>
    public Task InitFinal() => Match3TestLevel.IsInTestLevel ? Task.CompletedTask : ledger.SendAgain();

    public BoosterArchetype GetBoosterArchetype(string boosterType)
    {
        if (boosterArchetypes.Find(booster => booster.BoosterType == boosterType) is { } found) return found;
        string known = string.Join('/', boosterArchetypes.Select(booster => booster.BoosterType));
        EngineLog.Error($"Invalid booster, booster count: {boosterArchetypes.Count} {known}");
        throw new InvalidOperationException("No booster archetype found for booster type: " + boosterType);
    }

    public T GetBoosterArchetype<T>() where T : BoosterArchetype =>
        (T?)boosterArchetypes.Find(booster => booster.GetType() == typeof(T))
        ?? throw new InvalidOperationException("Could not find booster archetype with type: " + typeof(T).FullName);

    public void SetEnabledBooster(string? boosterType)
    {
        EnabledBooster = boosterType;
        EventManager.Fire(this, new M3_Play_BoosterToggledEvent(boosterType));
    }

    public void ClearEnabledBooster() => SetEnabledBooster(null);

    public int GetCurrentLevelBoostersUsedCount(string boosterType) => currentLevelBoostersUsedCount.GetValueOrDefault(boosterType);

    public void RecordUsedPowerup(UsedPowerup powerup)
    {
        int index = usedPowerups.FindIndex(powerup.IsSameGroup);
        if (index < 0) usedPowerups.Add(powerup);
        else usedPowerups[index] = powerup with { UsedCount = usedPowerups[index].UsedCount + powerup.UsedCount };
    }

    void OnBoardCreated()
    {
        usedPowerups.Clear();
        ForgetPlacements();
        if (match3Service.BoardController is not { BoardState: var board }) return;
        // A power-up that explodes as part of a combination is not counted by itself.
        board.ComboBombExploded += combo => RecordUsedPowerup(new(1, combo, PowerupTriggers.boardDirect));
        board.BombExploded += (tile, isDirect, isCombo) =>
        {
            if (tile is Bomb_Tile bomb && !isCombo)
                RecordUsedPowerup(new(1, BombTypeToBoosterID(bomb.BombType), isDirect ? PowerupTriggers.boardDirect : PowerupTriggers.boardIndirect));
        };
        if (match3Service.BoardUI is { } boardUI) boardUI.MoveMade += ConsumeOnNextMoveBoosters;
    }

    void OnLevelStarted()
    {
        currentLevelBoostersUsedCount.Clear();
        ClearEnabledBooster();
        foreach (var booster in boosterArchetypes) booster.OnLevelStart();
        ledger.SendAgain().Forget();
    }

    // A booster that the player tries in a tutorial is free.
    async Task ConsumeBooster(string boosterType)
    {
        var api = match3Service.Match3Api;
        var tutorial = Service.TryGet<IFTUEService>();
        if (tutorial is not { FTUEActive: true } || !tutorial.LevelHasFTUEForBooster(api.PlayerData.CurrentMatch3Level))
        {
            await Charge([boosterType]);
            currentLevelBoostersUsedCount[boosterType] = GetCurrentLevelBoostersUsedCount(boosterType) + 1;
        }
        EventManager.Fire(this, new M3_Play_BoosterConsumedEvent(boosterType));
    }

    /// <summary>Lowers the player's count at once, so that a used booster can't be used again while the backend has not answered.</summary>
    Task Charge(IReadOnlyList<string> boosterTypes)
    {
        if (ServerService.UserLoggedIn)
            foreach (string type in boosterTypes) ServerService.User.LocallySetBoosterAmount(type, match3Service.Match3Api.GetBoosterCount(type) - 1);
        return ledger.Charge(boosterTypes);
    }
}
