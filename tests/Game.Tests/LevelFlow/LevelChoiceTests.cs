/*
 * Checks which level is loaded for a number when overrides, server changes, the cache or endless
 * mode have a say. Load asks the level service and Await steps the game until the task is done.
 * Overrides come either from the simulated outside world, whose "Maps" calls can be made to fail
 * or hang, or from a local TCP listener answered by Serve. A loaded level with an empty Key came
 * from a download, while one that ships with the game has its asset path there.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Tests;

namespace Lumavale.LevelFlow;

/// <summary>Which level a number stands for, with a real server on this machine that answers as it pleases.</summary>
public class LevelChoiceTests : PlayerGameTest
{
    /// <summary>
    /// The level whose override the tests replace; it must match the "002" in the server's data.
    /// </summary>
    const int Replaced = 2;

    static GameSpecificMatch3LevelService Levels => Service.Get<GameSpecificMatch3LevelService>();

    static string[] CachedFiles => [.. Directory.GetFiles(DataFolder.Path, "*.level", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(DataFolder.Path, file))];

    [Fact]
    public void The_override_that_comes_with_the_game_is_fetched_once_and_gets_the_servers_moves()
    {
        Start();
        Step(60);
        Stop();
        // From here on a download fails, so the second run can only get the override from what the
        // first run stored.
        OutsideWorld.Fail(Fault.LostBefore, on: "Maps", times: 9);
        Start();
        ServerService.RemoteMapInfo.levelTurnCountOverrides["010"] = 77;
        Levels.GetLevelCache(10)!.Difficulty = Match3LevelDifficulty.hard;
        Assert.True(Load(10) is { Key: "", Name: "010", TurnCount: 77, Difficulty: Match3LevelDifficulty.hard });
    }

    [Theory]
    [InlineData("whole", "new.level", null)]
    [InlineData("missing", "new.level", "404")]
    [InlineData("empty", "new.level", "is empty")]
    [InlineData("cut off", "new.level", "broke off")]
    [InlineData("nonsense", "new.level", "Failed to save or load map")]
    [InlineData("unplayable", "new.level", "can't be played")]
    [InlineData("stalled", "new.level", "did not answer")]
    [InlineData("whole", "..\\..\\new.level", "names no file")]
    [InlineData("whole", "..", "names no file")]
    [InlineData("whole", "", "names no file")]
    public void An_override_that_fails_ends_in_the_level_that_came_with_the_game(string answer, string file, string? error)
    {
        Start();
        Step(60);
        // Port 0 lets the system pick a free one, which LocalEndpoint then tells.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        byte[] level = Assets.Load<Match3Level>("levels/overrides/010-heart").SaveBinaryLevel();
        if (answer == "unplayable") level = Unplayable.SaveBinaryLevel();
        // Runs beside the test, because the game has to be stepped on this thread while the server
        // answers.
        _ = Task.Run(() => Serve(server, answer, level));
        // Keeps the stalled case short.
        if (answer == "stalled") RemoteLevelManager.TimeoutSeconds = .3f;
        ServerService.RemoteMapInfo.levelOverrides["002"] = $"http://{server.LocalEndpoint}/maps/{file}";

        Assert.Equal(error == null ? "" : "levels/main/002", Load(Replaced)!.Key);
        if (error != null) Assert.Contains(error, Assert.Single(TakeErrors()));
        // The count must return to zero after failures too, or downloads in the background would
        // go on waiting.
        Assert.Equal(0, RemoteLevelManager.HighPriorityDownloads);
        // Nonsense and unplayable levels arrive whole and are stored before they are judged, so
        // their file is there as well. Names that point outside the folder must leave no file
        // anywhere below the data folder.
        Assert.Equal(error == null || answer is "nonsense" or "unplayable" ? [Path.Combine("LevelCache", "1", "new.level")] : [], CachedFiles);
    }

    [Theory]
    [InlineData("""{ "ExpectedAttempts": 9 }""", true)]
    [InlineData("""{ "ExpectedAttempts": 9, "Spawners": [], "Tiles": [] }""", false)]
    public void What_the_server_changes_in_a_level_counts_unless_nobody_could_play_it(string change, bool counts)
    {
        Start();
        DeltaConfigService.GetDataFunc += _ => JsonHelper.Parse($$"""{ "002": { "Override": {{change}} } }""");
        // Loads twice, as the first load must not use up the change or alter the level for the
        // next.
        for (int time = 0; time < 2; time++) Assert.Equal(counts, Load(2)!.ExpectedAttempts == 9);
        // A change that empties the board is refused as a whole, so ExpectedAttempts is not 9
        // either, and each of the two loads reports it.
        Assert.Equal(counts ? 0 : 2, TakeErrors().Count(error => error.Contains("can't be played")));
    }

    [Theory]
    [InlineData("http://[no address/a.level", "1")]
    [InlineData(null, "1")]
    [InlineData("010-heart", "../..")]
    public void A_bad_address_or_version_gives_no_level_and_holds_nothing_up(string? url, string version)
    {
        Start();
        // The call must end with null instead of throwing.
        Assert.Equal((null, 0), (Await(RemoteLevelManager.LoadLevel(version, url!)), RemoteLevelManager.HighPriorityDownloads));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void The_player_goes_before_the_downloads_in_the_background_even_when_one_of_them_hangs()
    {
        Start();
        Step(60);
        List<string> calls = [];
        OutsideWorld.Called += calls.Add;
        // Catches the first download below, which is the one for version "hangs".
        OutsideWorld.Fail(Fault.Hangs, on: "Maps");
        RemoteLevelManager.PreloadCache(new Dictionary<string, string> { ["a"] = "010-heart" }, "hangs").Forget();
        RemoteLevelManager.PreloadCache(new Dictionary<string, string> { ["a"] = "010-heart" }, "2").Forget();
        Assert.NotNull(Await(RemoteLevelManager.LoadLevel("2", "010-heart")));
        Step(60);
        // Three requests make two calls: the hanging one, and one that serves both the preload of
        // version "2" and the player.
        Assert.Equal((2, false), (calls.Count(call => call == "Maps.Get"), RemoteLevelManager.HighPriorityCanceled));
        Assert.Contains("No answer", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void An_endless_round_takes_a_level_of_its_difficulty_and_the_same_one_all_season()
    {
        Start(level: 2);
        var endless = Service.Get<EndlessModeService>();
        endless.ToggleEndlessMode();
        var order = endless.LevelChainDifficultyOrder;
        var rounds = Enumerable.Range(1, 25).Select(Levels.GetLevelCache).ToList();
        // The order starts again when it is used up: with 4 entries, round 5 takes the first
        // difficulty.
        Assert.Equal(Enumerable.Range(0, 25).Select(round => order[round % order.Length]), rounds.Select(level => level!.EndlessModeLevelChainDifficulty));
        // Asking again must not draw new levels.
        Assert.Equal(rounds, Enumerable.Range(1, 25).Select(Levels.GetLevelCache));
        endless.LevelChainDifficultyOrder = [];
        // With no difficulties to choose from there is no level, and no error from dividing by a
        // length of zero.
        Assert.Null(Levels.GetLevelCache(1));
    }

    /// <summary>A level whose sections lie outside its board.</summary>
    static Match3Level Unplayable
    {
        get
        {
            // Works on a copy, since the loaded asset may be shared with other tests.
            var level = Assets.Load<Match3Level>("levels/overrides/010-heart").Copy<Match3Level>();
            level.Sections = [new((40, 0)), new((60, 0))];
            return level;
        }
    }

    static Match3Level? Load(int number) => Await(Levels.LoadLevel(number, seed: 0));

    static Match3Level? Await(Task<Match3Level?> loading)
    {
        // The task needs the game's frames to go on, so reading Result before it is done could
        // block for good.
        StepUntil(loading);
        return loading.Result;
    }

    /// <summary>
    /// Answers a single connection in the way that the case names, then closes it.
    /// </summary>
    static async Task Serve(TcpListener server, string answer, byte[] level)
    {
        using var client = await server.AcceptTcpClientAsync();
        var line = client.GetStream();
        using var request = new StreamReader(line);
        // Reads up to the blank line that ends the request's headers.
        while (await request.ReadLineAsync() is { Length: > 0 }) { }
        // Waits for the client to hang up, so no answer is sent before its timeout.
        if (answer == "stalled") await request.ReadToEndAsync();
        byte[] body = answer switch { "whole" or "unplayable" => level, "cut off" => level[..20], "nonsense" => [.. level.Reverse()], _ => [] };
        string status = answer == "missing" ? "404 Not Found" : "200 OK";
        // For "cut off" the header promises the whole level while only 20 bytes follow, which lets
        // the client notice the loss.
        await line.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {(answer == "cut off" ? level : body).Length}\r\n\r\n"));
        await line.WriteAsync(body);
    }
}
