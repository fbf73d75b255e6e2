using System.Text.Json;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Meta;
using Lumavale.Tutorial;

namespace Lumavale.Match3;

/// <summary>
/// Adapts levels to their player by the colours of new pieces. Players who win often get harder levels: colours repeat less where they have just come in.
/// Players who lag behind, in a level that has already taken more attempts than it should, get help for a while. The other file of this class chooses the
/// colours.
/// </summary>
[DependsOn(typeof(IGameMatch3Service), typeof(IServerService))]
public sealed partial class DynamicDifficultyService : Component, IServiceAsync
{
    readonly List<CheckpointInfo> levelCheckpointInfo = [];
    IGameMatch3Service match3Service = null!;
    IServerService serverService = null!;
    int storedDifficultyIncreaseStep;
    int checkpointTurnCounter;
    bool continued;

    /// <summary>True for players who come back to a harder level: now it is as hard as usual, and help begins with the next attempt.</summary>
    bool easementBypassPending;

    public GlobalDLDSettings globalSettings { get; set; } = new();

    public Checkpoint[] Checkpoints { get; set; } = [];

    /// <summary>The first profile that fits a level counts; if none fits, the default does.</summary>
    public LevelProfile[] levelProfiles { get; set; } = [];

    public LevelProfile defaultConfiguration { get; set; } = new();

    public LevelProfile endlessModeProfile { get; set; } = new();

    public LevelProfileChance[] levelChanceProfiles { get; set; } = [];

    public LevelProfileChance defaultChanceConfiguration { get; set; } = new();

    public LevelProfileChance endlessModeChanceProfile { get; set; } = new();

    /// <summary>The profile of the current level.</summary>
    public LevelProfile? CurrentConfiguration { get; private set; }

    /// <summary>The distance to the goals when the level began.</summary>
    public int StartingScore { get; private set; }

    /// <summary>Above 0: the step by which the level is harder. Below 0: the level is eased. At 0: only its <see cref="LevelProfileChance"/> counts.</summary>
    public int AppliedModifier { get; private set; }

    /// <summary>For developers: replaces <see cref="AppliedModifier"/> unless it is 0.</summary>
    [NotAuthored]
    public int OverriddenModifier { get; set; }

    public int FinalModifier => OverriddenModifier != 0 ? OverriddenModifier : AppliedModifier;

    /// <summary>For developers: replaces the number of levels won in a row; -1 for the true number.</summary>
    [NotAuthored]
    public int WinStreakOverride { get; set; } = -1;

    /// <summary>For developers: replaces the number of attempts at the level; -1 for the true number.</summary>
    [NotAuthored]
    public int LoseStreakOverride { get; set; } = -1;

    public Checkpoint? LastCheckpoint { get; private set; }

    public IReadOnlyList<CheckpointInfo> LevelCheckpointInfo => levelCheckpointInfo;

    /// <summary>False in levels with a tutorial, where <see cref="AppliedModifier"/> stays 0.</summary>
    public bool CanActivate { get; private set; }

    public bool DifficultyIncreaseEnabled =>
        globalSettings.DLDSystemEnabled && globalSettings.DifficultyIncreaseEnabled && CurrentConfiguration?.DifficultyIncreaseEnabled != false;

    public bool DifficultyDecreaseEnabled =>
        globalSettings.DLDSystemEnabled && globalSettings.DifficultyDecreaseEnabled && CurrentConfiguration?.DifficultyDecreaseEnabled != false;

    /// <summary>True when the player gets help without having needed more attempts.</summary>
    public bool BypassEasementRequirements => globalSettings.UseV2Decrease && WouldBypassEasementRequirements;

    /// <summary>The same, whether the settings allow it or not.</summary>
    public bool WouldBypassEasementRequirements => !easementBypassPending && Record.DifficultyEasementBypassCount > 0;

    SecondaryCoreData Record => serverService.User.SecondaryCoreData;

    public Task InitEssentials()
    {
        RandomColour_SpawnerArchetype.OnDifficultyGetColours = null;
        RandomColour_SpawnerArchetype.OnSpawned = null;
        if (Match3TestLevel.IsInTestLevel) return Task.CompletedTask;
        RandomColour_SpawnerArchetype.OnDifficultyGetColours = OnHardDifficultyGetColours;
        RandomColour_SpawnerArchetype.OnSpawned = OnSpawned;
        // Despite its name, the request's field takes the new step itself; -1 changes nothing.
        if (match3Service.Match3Api is QVMatch3API live)
            live.OnFillLevelCompleteRequest += (request, _) => request.difficultySetDelta = GetStepAfterWin(request.previousTotalStreak) ?? -1;
        EventManager.Listen<Match3BoardCreated>((_, _) => SetUpLevel());
        match3Service.OnContinue += Continue;
        match3Service.OnBeforeFirstMoveSave += OnFirstMove;
        return Task.CompletedTask;
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>The last checkpoint that is passed when that share of the moves is used, and its index; null and -1 before the first.</summary>
    public (Checkpoint? Checkpoint, int Index) GetCheckpoint(float turnPercentage)
    {
        var passed = Checkpoints.Where(checkpoint => checkpoint.TurnPercentage <= turnPercentage).MaxBy(checkpoint => checkpoint.TurnPercentage);
        return (passed, Array.IndexOf(Checkpoints, passed));
    }

    /// <summary>The first checkpoint that is not passed yet, and its index; null and -1 after the last.</summary>
    public (Checkpoint? Checkpoint, int Index) GetNextCheckpoint(float turnPercentage)
    {
        var next = Checkpoints.Where(checkpoint => checkpoint.TurnPercentage > turnPercentage).MinBy(checkpoint => checkpoint.TurnPercentage);
        return (next, Array.IndexOf(Checkpoints, next));
    }

    public string DumpCheckpointInfo() => JsonSerializer.Serialize(levelCheckpointInfo);

    /// <summary>
    /// The step of difficulty to which a won level leads; null when it stays as the first move has left it. The caller stores it.
    /// <paramref name="previousTotalStreak"/> is the number of levels won in a row before this one.
    /// </summary>
    public int? GetStepAfterWin(int previousTotalStreak)
    {
        if (CurrentConfiguration == null || !CanActivate || !globalSettings.DLDSystemEnabled) return null;
        int streak = WinStreakOverride != -1 ? WinStreakOverride : previousTotalStreak;
        int step = storedDifficultyIncreaseStep;
        int steps = globalSettings.DifficultyIncreaseSteps.Length;
        bool getsHarder = streak >= CurrentConfiguration.RequiredWinStreak && DifficultyIncreaseEnabled && !BypassEasementRequirements;
        if (getsHarder) return step >= steps ? null : step + 1;
        return step < 1 ? null : step - 1;
    }

    void SetUpLevel()
    {
        easementBypassPending = false;
        WelcomeBack();
        if (match3Service is not { BoardController: { } controller, BoardUI: { } boardUI }) throw new InvalidOperationException("Invalid match3 board!");
        if (BypassEasementRequirements && Record.DifficultyEasementGiveMoves) controller.AddTurns(globalSettings.V2DecreaseAbsentExtraMoves);

        bool isEndless = IEndlessModeService.Active != null;
        int level = match3Service.Match3Api.PlayerData.CurrentMatch3Level;
        CurrentConfiguration = isEndless ? endlessModeProfile
            : Array.Find(levelProfiles, profile => profile.StartLevel <= level && level <= profile.EndLevel) ?? defaultConfiguration;
        currentChanceConfiguration = isEndless ? endlessModeChanceProfile
            : Array.Find(levelChanceProfiles, profile => profile.StartLevel <= level && level <= profile.EndLevel) ?? defaultChanceConfiguration;

        levelCheckpointInfo.Clear();
        StartingScore = controller.GoalDistance;
        LastCheckpoint = null;
        checkpointTurnCounter = 0;
        continued = false;
        LastDifficultyChance = 0;
        storedDifficultyIncreaseStep = Record.LevelDifficultyIncreaseStep;
        CanActivate = isEndless || Service.TryGet<IFTUEService>()?.LevelHasFTUE(level) != true;
        AppliedModifier = CanActivate && DifficultyIncreaseEnabled ? Math.Max(0, storedDifficultyIncreaseStep) : 0;
        FindSpawnPoints(controller.BoardState);
        boardUI.MoveMade += OnMoveMade;
    }

    // Players who lost and come back on another day, or who were away for long, get an easier start.
    void WelcomeBack()
    {
        if (Record.LastMatchTimestamp == 0) return;
        var last = new DateTime(Record.LastMatchTimestamp, DateTimeKind.Utc).ToLocalTime();
        var now = serverService.ServerTimeUTCNow.ToLocalTime();
        if (last.Date != now.Date && Record.LastMatchWasLoss)
        {
            if (Record.LevelDifficultyIncreaseStep < 1) Record.DifficultyEasementBypassCount = 1;
            else
            {
                easementBypassPending = true;
                Record.LevelDifficultyIncreaseStep = 0;
            }
        }
        if (now - last < TimeSpan.FromDays(globalSettings.V2DecreaseAbsentDays)) return;
        Record.DifficultyEasementBypassCount = globalSettings.V2DecreaseAbsentFreeLevels;
        Record.DifficultyEasementGiveMoves = true;
        Record.LevelDifficultyIncreaseStep = 0;
    }

    // A level that is begun and not won counts as lost. The answer is true because that must be saved.
    internal bool OnFirstMove()
    {
        Record.LastMatchWasLoss = true;
        Record.LastMatchTimestamp = serverService.ServerTimeUTCNow.Ticks;
        if (easementBypassPending && Record.DifficultyEasementBypassCount == 0) Record.DifficultyEasementBypassCount = 1;
        if (CanActivate && Record.LevelDifficultyIncreaseStep > 0) Record.LevelDifficultyIncreaseStep--;
        return true;
    }

    void Continue()
    {
        continued = true;
        AppliedModifier = Math.Min(0, AppliedModifier);
    }

    internal void OnMoveMade()
    {
        if (AppliedModifier >= 1 || !CanActivate) return;
        var controller = match3Service.BoardController ?? throw new InvalidOperationException("Board controller is null!");
        if (AppliedModifier < 0)
        {
            checkpointTurnCounter++;
            bool isHelpOver = globalSettings.EasyModeMoves >= 1 && checkpointTurnCounter > globalSettings.EasyModeMoves;
            if (isHelpOver) AppliedModifier = 0;
        }
        if (continued) return;

        var (checkpoint, index) = GetCheckpoint(1 - controller.TurnsRemaining / (float)controller.StartingTurnCount);
        if (checkpoint == null || checkpoint == LastCheckpoint) return;
        LastCheckpoint = checkpoint;
        // Progress can't be measured while all goals are still hidden.
        float? progress = StartingScore == 0 ? null : 1 - controller.GoalDistance / (float)StartingScore;
        bool isBehind = progress - checkpoint.ExpectedGoalCompletion < -checkpoint.ActionThreshold;
        bool mayBeEased = Attempts > controller.Level.ExpectedAttempts || BypassEasementRequirements;
        bool isEased = isBehind && DifficultyDecreaseEnabled && mayBeEased;
        if (isEased)
        {
            AppliedModifier--;
            checkpointTurnCounter = 0;
        }
        levelCheckpointInfo.Add(new(
            checkpoint, progress ?? 0, index + 1, CountPiecesForEachCell(controller.BoardState),
            DifficultyMod: isEased ? "Decrease" : "None", PotentialDifficultyMod: isBehind ? "Decrease" : "None", controller.TurnsRemaining));
    }

    int Attempts => LoseStreakOverride != -1 ? LoseStreakOverride : match3Service.Match3Api.PlayerData.CurrentMatch3LevelAttempts;

    static float CountPiecesForEachCell(BoardState board)
    {
        int cells = board.AllCells.Count(cell => cell.CellArchetype is Standard_CellArchetype);
        return cells == 0 ? 0 : board.AllTiles.Count(tile => tile.TileArchetype is StandardColour_TileArchetype) / (float)cells;
    }
}
