using Lumavale.Tests;

namespace Lumavale.Match3;

/// <summary>Nothing is paid without effect, and nothing works without being paid.</summary>
public sealed class BoosterServiceTests : LevelTest
{
    readonly Match3BoosterService boosters;
    readonly PlayedLevel level;

    public BoosterServiceTests()
    {
        StepUntil(new ServiceProvider(new GameSettings { ServiceTypes = [nameof(PlayedLevel), nameof(Match3BoosterService)] }).InitServicesAsync());
        (boosters, level) = (Service.Get<Match3BoosterService>(), Service.Get<PlayedLevel>());
    }

    public enum Fault { None, NeverArrives, AnswerIsLost }

    [Fact]
    public void A_chosen_power_up_is_paid_when_it_stands_on_the_board_and_the_player_moves()
    {
        foreach (var id in BoosterTypes.AllPregamePowerupTypes) level.Record.AddBoosters(id, 5);
        const string Row = "rgbyrgb", Islands = "r#g#b";

        StartLevel(Row, ("Rocket", false));
        StartLevel(Row); // the one before was left without a move
        Move();
        Assert.Equal("", Paid());

        StartLevel(Islands, ("DiscoBall", false)); // has nothing to be swapped with
        Assert.DoesNotContain(Tiles, tile => tile is Bomb_Tile);
        Move();
        Assert.Equal("", Paid());

        StartLevel(Row, ("Rocket", false), ("Bomb", true), ("DiscoBall", false)); // the bomb is free for a time
        Assert.Equal(["DiscoBall", "HorizontalRow", "Large"], Tiles.OfType<Bomb_Tile>().Select(tile => $"{tile.BombType}").Order());
        Assert.Equal("", Paid());
        Move();
        Move();
        Assert.Equal("Rocket DiscoBall", Paid());

        string Paid() => string.Join(' ', BoosterTypes.AllPregamePowerupTypes.SelectMany(id => Enumerable.Repeat(id, 5 - level.Record.GetBoosterCount(id))));
    }

    [Theory]
    [InlineData(Fault.None)]
    [InlineData(Fault.NeverArrives)]
    [InlineData(Fault.AnswerIsLost)]
    public void A_used_booster_is_paid_once_whatever_happens_on_the_way(Fault fault)
    {
        var consumed = new List<string>();
        EventManager.Listen<M3_Play_BoosterConsumedEvent>((_, use) => consumed.Add(use.BoosterType));
        level.Record.AddBoosters("Hammer", 3);
        StartLevel("rgb");

        level.Fault = fault;
        EventManager.Fire(this, new M3_Play_BoosterAppliedEvent("Hammer"));
        Assert.Equal(fault == Fault.None ? 0 : 1, TakeErrors().Length);
        Assert.Equal(["Hammer"], consumed);
        Assert.Equal((1, 0), (boosters.GetCurrentLevelBoostersUsedCount("Hammer"), boosters.ConsumedBoostersAwaitingServerResponseCount));

        level.Fault = Fault.None;
        StartLevel("rgb");
        StartLevel("rgb");
        Assert.Equal(2, new OfflineMatch3API().GetBoosterCount("Hammer"));
    }

    IEnumerable<Tile> Tiles => level.BoardController!.BoardState.AllTiles;

    void StartLevel(string row, params (string Id, bool IsUnlimited)[] chosen)
    {
        foreach (var (id, isUnlimited) in chosen) boosters.ToggleLoadedBooster(id, isUnlimited);
        level.BoardController = new(new(), TestBoard.Create(row), []);
        level.BoardController.UpdateBoard();
        level.settings.SetAsInstance();
        EventManager.Fire(this, new LevelBoardCreatedEvent());
        EventManager.Fire(this, new LevelStartedEvent(true));
        boosters.PregameBoosterConsumptionAndQueueing();
        boosters.ReplaceTiles(boosters.FindPositionsForQueuedBoosters(BoosterQueueType.nonFashionBoost)!);
        level.BoardController.UpdateBoard();
    }

    void Move() => boosters.ConsumeOnNextMoveBoosters();

    sealed class PlayedLevel : BaseMatch3API, IGameMatch3Service
    {
        public OfflineMatch3API Record { get; } = new();
        public Fault Fault { get; set; }
        public BoardController? BoardController { get; set; }
        public BaseMatch3API Match3Api => this;
        public CoreMatch3Settings settings { get; } = CoreMatch3Settings.Instance;
        public bool FirstMoveMade => false;
        public int PreviousWinStreak => 0;
        public ViewLibrary ViewLibrary => throw new NotSupportedException();
        public BoardUI? BoardUI => null;
        public bool AllowMovesWhileCascading => false;
        public bool AutoWin => false;

        public override IPlayerMatch3Data PlayerData => Record.PlayerData;

        public override int GetBoosterCount(string boosterID) => Record.GetBoosterCount(boosterID);

        public override async Task<bool> ConsumeBoosters(IReadOnlyList<string> boosterIDs, string requestID)
        {
            if (Fault == Fault.NeverArrives) throw new IOException("No connection");
            var isPaid = await Record.ConsumeBoosters(boosterIDs, requestID);
            return Fault == Fault.AnswerIsLost ? throw new IOException("Connection lost") : isPaid;
        }
    }
}
