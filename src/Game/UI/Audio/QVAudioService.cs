using Lumavale.Match3;

namespace Lumavale.UI;

/// <summary>
/// The sound service of this game. Its music follows the screens, and the sounds of a level's obstacles are loaded only while the level is played.
/// </summary>
public sealed class QVAudioService : AudioService
{
    readonly List<string> loadedMatch3References = [];
    bool banksLoaded;

    /// <summary>Banks that are loaded while the game already runs.</summary>
    public string[] LateLoadBanks { get; set; } = [];
    /// <summary>Banks that only some levels need.</summary>
    public List<Match3ObstacleAudio> match3Audio = [];
    /// <summary>True when levels load the banks that they need.</summary>
    public bool enableBankPreloader;
    /// <summary>Banks that every level needs.</summary>
    public string[] genericMatch3Audio = [];

    /// <summary>A bank, and kinds of tiles and cells. The bank is loaded for levels that have at least one of these kinds.</summary>
    public sealed class Match3ObstacleAudio
    {
        public required string bank;
        public required string[] obstacleNames;
    }

    public override async Task InitEssentials()
    {
        await base.InitEssentials();
        EventManager.Listen<LevelLoadedEvent>(LevelLoaded);
        EventManager.Listen<Match3CleanupEvent>(LevelCleanup);
        var root = GameFSM.FSM;
        root.OnStateEntered += Follow;
        if (root.CurrentState is { } entered) Follow(entered); // a game can begin with a level
        if (root.States.FirstOrDefault(state => state.Name == "Match3") is not StateMachine level) return;
        level.OnStateEntered += state =>
        {
            if (state.Name == "Rewards") UpdateMusicGameState("EOR");
            else if (state.Name == "LoadLevel") UpdateMusicGameState("Match3"); // one level can follow another
        };
    }

    void Follow(BaseState screen)
    {
        if (screen.Name == "Match3") UpdateMusicGameState("Match3");
        else if (screen.Name == "HubWorld") UpdateMusicGameState("Hub");
    }

    public override Task InitFinal()
    {
        foreach (string bank in LateLoadBanks) Sounds.LoadBank(bank);
        return base.InitFinal();
    }

    void LevelLoaded(object sender, LevelLoadedEvent loaded)
    {
        if (banksLoaded || !enableBankPreloader) return;
        banksLoaded = true;
        var board = Service.Get<IMatch3Service>().BoardController ?? throw new InvalidOperationException("No board controller!");
        var kinds = board.BoardState.UniqueArchetypesOnBoard;
        if (kinds.Count == 0) throw new InvalidOperationException("No archetypes found!");
        var names = kinds.Select(kind => kind.Name).ToHashSet();
        foreach (var audio in match3Audio)
            if (audio.obstacleNames.Any(names.Contains)) Load(audio.bank);
        foreach (string bank in genericMatch3Audio) Load(bank);

        void Load(string bank)
        {
            Sounds.LoadBank(bank);
            loadedMatch3References.Add(bank);
        }
    }

    void LevelCleanup(object sender, Match3CleanupEvent cleanup)
    {
        if (!banksLoaded || !enableBankPreloader) return;
        banksLoaded = false;
        foreach (string bank in loadedMatch3References) Sounds.UnloadBank(bank);
        loadedMatch3References.Clear();
    }
}
