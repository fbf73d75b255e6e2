using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>What a level does to the competition. Its first move stores the stage as lost, so that nobody escapes a loss by closing the game; a win undoes that.</summary>
public sealed partial class PartyQuestScriptable
{
    /// <summary>The stage when the level began, and the number of players before it.</summary>
    int storedEventStage, cachedPreviousPlayerCount;
    bool reducedPlayersFlag, fakeLost;

    /// <summary>True while the level in play counts for a stage.</summary>
    public bool WasInCompetition { get; private set; }

    /// <summary>True while the stored record says "lost", but the level still goes on.</summary>
    public bool FakeLost => fakeLost && IsInMatch3Game();

    /// <summary>Completes when the running claim has ended, also if it has failed.</summary>
    public Task PrizeClaim { get; private set; } = Task.CompletedTask;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    /// <summary>True when the last stage is won and its prize has not come. Neither the clock nor a lost level can take the prize away.</summary>
    bool IsPrizeOwed => Record is { CompetitionActive: true, ClaimedReward: false } && Record.Stage >= StageCount;

    int Share => (int)MathF.Ceiling((float)GrandPrizeCoins / Math.Max(1, Record.CompetitionRemainingPlayers));

    public static bool IsInMatch3Game() => Match3.BoardController?.GameState is Match3GameState.InProgress or Match3GameState.GameLost;

    public override Task InitializeEventAsync()
    {
        EventManager.Listen<Match3BoardCreated>(BoardCreated);
        EventManager.Listen<LevelWonEvent>(LevelWon);
        FSM_Match3.FSM.OnStateEntered += state =>
        {
            if (state.Name == Match3States.RestartLevel) QuitCompetition();
        };
        // A level that breaks off after its first move is lost like any other.
        EventManager.Listen<Match3CleanupEvent>(() =>
        {
            if (fakeLost) QuitCompetition();
        });
        return Task.CompletedTask;
    }

    /// <summary>Makes the loss of the present level final.</summary>
    public void QuitCompetition()
    {
        if (!WasInCompetition) return;
        WasInCompetition = false;
        fakeLost = false;
        EndCompetition(lostAt: Now);
        EngineLog.Info("<color=red>Update cooldown</color>");
    }

    /// <param name="fakeLoss">True when only the stored record says "lost", and the competition goes on.</param>
    public void LoseStage(int previousStage, bool fakeLoss)
    {
        if (EventState != PartyQuestEventState.InCompetition || previousStage >= StageCount) return;
        ReducePlayers(previousStage);
        fakeLost = fakeLoss;
        reducedPlayersFlag = fakeLoss;
        if (fakeLoss) SaveAsLost(previousStage);
        else EndCompetition(lostAt: Now);
        // Those who are left go on to the next stage without the player.
        EventManager.Fire(this, new PartyQuestStageLost(previousStage, cachedPreviousPlayerCount, previousStage + 1, Record.CompetitionRemainingPlayers));
    }

    public void WinStage(int previousStage)
    {
        if (previousStage >= StageCount) return;
        if (!reducedPlayersFlag) ReducePlayers(previousStage);
        WasInCompetition = false;
        fakeLost = false;
        reducedPlayersFlag = false;
        Record.Stage = previousStage + 1;
        Record.CompetitionActive = true;
        EndCooldown();
        QueueEventSave();
        StatusChanged();
        EngineLog.Info($"<color=red>Party Quest level complete, new stage: {Record.Stage}</color>");
        EventManager.Fire(this, new PartyQuestStageCompleted(
            previousStage, cachedPreviousPlayerCount, Record.Stage, Record.CompetitionRemainingPlayers, IsPrizeOwed, Share));
        if (IsPrizeOwed) ClaimPrize(isOverdue: false);
    }

    public PartyQuestStageBehaviour GetStageConfiguration(int stage) =>
        Array.Find(stageConfigurations, each => each.stage == stage) ?? throw new InvalidOperationException($"Failed to find stage config for stage {stage}");

    /// <param name="overrideDifficulty">If unset, the difficulty of the level that was won last.</param>
    public int GetNewPlayerCount(int previousStage, int playerCount, bool newPlayerSegment, Match3LevelDifficulty overrideDifficulty = default)
    {
        var difficulty = overrideDifficulty != default ? overrideDifficulty : Match3.LevelCompleteLevelData.Difficulty;
        return Math.Max(1, GetStageConfiguration(previousStage).DrawSurvivors(playerCount, newPlayerSegment, difficulty));
    }

    void BoardCreated()
    {
        reducedPlayersFlag = false;
        fakeLost = false;
        WasInCompetition = EventState == PartyQuestEventState.InCompetition && !IsPrizeOwed;
        if (!WasInCompetition) return;
        storedEventStage = Record.Stage;
        (Match3.BoardUI ?? throw new InvalidOperationException("No board UI")).FirstMoveMade += () =>
        {
            if (!WasInCompetition) return;
            LoseStage(storedEventStage, fakeLoss: true);
            EngineLog.Info("<color=red>Temporary fail event</color>");
        };
    }

    void LevelWon()
    {
        if (WasInCompetition) WinStage(storedEventStage);
    }

    void ReducePlayers(int stage)
    {
        cachedPreviousPlayerCount = Record.CompetitionRemainingPlayers;
        Record.CompetitionRemainingPlayers = GetNewPlayerCount(stage, cachedPreviousPlayerCount, Record.NewPlayerSegment);
    }

    void SaveAsLost(int stage)
    {
        CompetitionCooldownEndDate = Now.AddSeconds(Math.Max(0, CompetitionCooldown));
        Preferences.Save();
        Record.Stage = 0;
        Record.CompetitionActive = false;
        (EventSaver as RealtimeEventSaverPlayFab)?.SaveSnapshot(Record, EventID).Forget("Saving the party quest's first move");
        Record.Stage = stage;
        Record.CompetitionActive = true;
    }

    /// <summary>Claims the prize, unless a claim is already running. After a failure the next refresh tries again.</summary>
    /// <param name="isOverdue">True when the lake had no prize to show. The lake then plays the last stage once more when the prize has come.</param>
    void ClaimPrize(bool isOverdue)
    {
        ShowOnHubOnceFlag = true;
        if (PrizeClaim.IsCompleted) PrizeClaim = Claim();

        async Task Claim()
        {
            var user = ServerService.User;
            var record = Record;
            var request = new PartyQuestClaim.Request { rewardedCoins = Share, PlrData = PlrData, PartyQuestDataKey = DataKey };
            // The won stage is stored first: should the game end during the claim, the next start knows what is owed.
            await Logged(SaveEventDataAsync());
            await Logged(RunClaim(() => CallBackend(user, request)));
            StatusChanged();
            if (!isOverdue || !record.ClaimedReward || record != Record) return;
            int winners = record.CompetitionRemainingPlayers;
            EventManager.Fire(this, new PartyQuestStageCompleted(StageCount - 1, winners, StageCount, winners, ClaimedReward: true, request.rewardedCoins));
            EventManager.Fire(RefreshedEvent, this);
        }

        static async Task Logged(Task step)
        {
            try { await step; }
            catch (Exception error) when (error is not OperationCanceledException) { EngineLog.Exception(error, "Claiming the party quest's prize"); }
        }
    }

    void UpdatePartyQuestData(JsonNode json) => TakeInAnswer(json, "party quest");
}
