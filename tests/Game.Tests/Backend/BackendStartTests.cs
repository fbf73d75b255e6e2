using System.Text.Json.Nodes;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;
using Lumavale.Tests;
using Microsoft.Data.Sqlite;

namespace Lumavale.Backend;

public class BackendStartTests : PlayerGameTest
{
    static string DatabaseFile => DataFolder.File("backend.db");

    [Fact]
    public void A_new_player_gets_coins_lives_a_name_and_a_look_and_keeps_them()
    {
        Start();
        string? name = Player.UserData.DisplayName;
        int look = Service.Get<AvatarAssetLoader>().AvatarCombinedData;
        Assert.Matches(@"^Player\d{4}$", name);
        Assert.Equal((1, 1500, 5, false), (Player.CurrentMatch3Level, Player.Currency.Coins, Player.CoreData.QVLives.LifeCount, ServerService.ServerConfig.isVersionLocked));
        Restart();
        Assert.Equal((name, look), (Player.UserData.DisplayName, Service.Get<AvatarAssetLoader>().AvatarCombinedData));
    }

    [Theory]
    [InlineData("UpdatePlayerProfile"), InlineData("SetObjects")]
    public void A_refused_name_or_record_does_not_stop_the_start(string call)
    {
        OutsideWorld.Fail(Fault.Refused, on: call);
        Start(prepare: player => player.SetStatistic("isDev", 1));
        Restart();
        Assert.Equal((true, 2), (Player.UserData.DisplayName?.StartsWith("Player"), Player.CoreData.HasBeenDev));
        TakeErrors();
    }

    [Fact]
    public void Time_at_the_game_and_time_away_from_it_are_counted()
    {
        Start();
        Time.Scale = 0;
        Step(600);
        Assert.InRange(Player.CoreData.PlayTime, 10, 12);
        App.SetFocus(false);
        OutsideWorld.UtcNow += TimeSpan.FromHours(30);
        Restart();
        Assert.Equal(30, Math.Round(Service.Get<PlayerSessionService>().TimeSinceLastLogin.TotalHours));
    }

    [Fact]
    public void Only_what_is_stale_or_damaged_is_downloaded()
    {
        Assert.Equal("GetCatalogItems GetTitleData", Downloads(() => { }));
        Assert.Equal("", Downloads(() => { }));
        string catalogue = PlayFabDataCache.CatalogCacheLocation;
        Assert.Equal("GetCatalogItems", Downloads(() => File.WriteAllBytes(catalogue, File.ReadAllBytes(catalogue)[..200])));
        Assert.Single(TakeErrors());
        Assert.Equal("GetCatalogItems GetTitleData", Downloads(Publish));
        Assert.Equal("", Downloads(Publish));
        Assert.Equal("Straße ♥", QVServerSettings.Settings.MapFolderAddress);
        Assert.Null(PlayFabDataCache.GetTitleDataCacheLocation("../1_QVConfig"));

        static void Publish() => Title.Data["1_ServerSettings"] = """{ "MapFolderAddress": "Straße ♥" }""";

        static string Downloads(Action change)
        {
            Stop();
            change();
            List<string> calls = [];
            OutsideWorld.Called += calls.Add;
            Start();
            return string.Join(' ', calls.Select(call => call.Split('.')[1]).Where(call => call is "GetCatalogItems" or "GetTitleData"));
        }
    }

    [Theory]
    [InlineData("Storage_Damaged")]
    [InlineData("Storage_TooNew")]
    public void A_database_that_cannot_be_used_is_kept_and_the_player_is_told(string told)
    {
        Start(level: 9);
        Stop();
        if (told == "Storage_TooNew")
        {
            using var connection = new SqliteConnection($"Data Source={DatabaseFile};Pooling=False");
            connection.Open();
            new SqliteCommand("PRAGMA user_version = 9999", connection).ExecuteNonQuery();
        }
        else File.WriteAllText(DatabaseFile, new string('x', 8192));
        byte[] before = File.ReadAllBytes(DatabaseFile);

        OpenGame();
        Assert.Equal(TextOf(told), WaitForErrorText());
        Assert.False(ServerService.UserLoggedIn);
        Assert.Equal(told != "Storage_TooNew", RemedyButton.IsActive);
        Stop();
        Assert.Equal(before, File.ReadAllBytes(DatabaseFile));
        TakeErrors();
    }

    [Fact]
    public void A_player_whose_database_is_damaged_can_start_afresh_and_every_damaged_file_is_kept()
    {
        Start(level: 9);
        foreach (string junk in (string[])["first junk", "second junk"])
        {
            Stop();
            File.WriteAllText(DatabaseFile, junk.PadRight(8192));
            OpenGame();
            WaitForErrorText();
            Perform(Gestures.Click(Camera.Main!.ToScreen(RemedyButton.Position)));
            StepUntil(() => GameFrameworkBootstrapper.FrameworkInitialised, 3000);
            Assert.Equal(1, Player.CurrentMatch3Level);
        }
        Assert.Equal(["first junk", "second junk"], Directory.GetFiles(DataFolder.Path, "backend.damaged-*.db").Order().Select(file => File.ReadAllText(file).Trim()));
        TakeErrors();
    }

    [Fact]
    public void A_full_disk_is_told_and_the_save_goes_through_once_there_is_room()
    {
        Start();
        LimitPages(1);
        string progress = new('x', 9000);
        Player.CoreData.CompletedFTUEs = progress;
        var save = AsyncCall.TrySaveProgress(() => Player.SaveCoreDataAsync("FTUE"));
        Assert.Equal(TextOf("Storage_Full"), WaitForErrorText());
        Assert.False(save.IsCompleted);

        LimitPages(1_000_000);
        Service.Get<UIPanelService>().GetPanel(UIPanelIds.Error).UI_ClosePopup_Confirm();
        StepUntil(save);
        Restart();
        Assert.Equal(progress, Player.CoreData.CompletedFTUEs);
        TakeErrors();

        static void LimitPages(int pages) =>
            EmbeddedBackend.Current!.Enqueue(backend => backend.Database.Number($"PRAGMA max_page_count = {pages}"), refusal => throw refusal).Wait();
    }

    [Fact]
    public void A_file_that_cannot_be_opened_is_told_and_used_once_it_can()
    {
        Start(level: 9);
        Stop();
        string aside = DatabaseFile + ".aside";
        File.Move(DatabaseFile, aside);
        Directory.CreateDirectory(DatabaseFile);
        OpenGame();
        Assert.Equal(TextOf("Storage_Unwritable"), WaitForErrorText());

        Directory.Delete(DatabaseFile);
        File.Move(aside, DatabaseFile);
        Service.Get<UIPanelService>().GetPanel(UIPanelIds.Error).UI_ClosePopup_Confirm();
        StepUntilStarted();
        Assert.Equal(9, Player.CurrentMatch3Level);
        TakeErrors();
    }

    [Fact]
    public void An_outage_is_sat_out_and_reported_afterwards()
    {
        List<int> attempts = [];
        EventManager.Listen<LoginFailedEvent>((_, failed) => attempts.Add(failed.attemptCount));
        OutsideWorld.Fail(Fault.Outage, on: "Login", times: 2);
        OutsideWorld.Fail(Fault.LostBefore, on: "GetCatalogItems");
        OpenGame();
        StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
        StepUntilStarted();
        Assert.Equal([2], attempts);
        TakeErrors();
    }

    [Fact]
    public void Files_and_values_come_back_and_saves_keep_to_the_budget()
    {
        Start();
        var data = ServerService.Server.UserData;
        OutsideWorld.Fail(Fault.LostBefore, on: "PutFile");
        StepUntil(data.SaveAsync("diary", JsonHelper.Parse("[1]"), UserDataStorageType.FileData, "Test"));
        Assert.Equal("[1]", JsonHelper.ToText(StepUntil(data.LoadAllAsync(UserDataStorageType.FileData))["diary"]));

        double start = Time.UnscaledNow;
        for (int i = 0; i < 7; i++) Save(i);
        Step(600);
        Save(7); // with the diary, the ninth within 15 seconds
        Assert.InRange(Time.UnscaledNow - start, 15, 17);
        Assert.False(data.CheckDataCache(UserDataStorageType.TitleData, "Note", new JsonObject { ["n"] = 7 }));
        Restart();
        Assert.Equal(7, Player.DownloadedUserData!["Note"]["n"].To<int>());

        void Save(int number) => StepUntil(data.SaveAsync("Note", new JsonObject { ["n"] = number }, UserDataStorageType.TitleData, "Test"));
    }

    [Fact]
    public void An_error_is_reported_once_where_the_server_asks_for_it()
    {
        Title.Data["1_ServerSettings"] = """{ "PlayFabLoggingSettings": { "LogErrors": true } }""";
        Start();
        int reports = 0;
        OutsideWorld.Called += name => reports += name.Contains("WriteTelemetryEvents") ? 1 : 0;
        foreach (string text in new[] { "One", "One", "Two" }) EngineLog.Error(text);
        Step(5);
        Assert.Equal((2, 3), (reports, TakeErrors().Length));
        Assert.Equal(["B.List<C,E>:M", "B.C... Truncated"], ServerService.CompressStackTrace("Debug:LogError (x)\nA.B.List<A.C, D.E>:M (int)\nA.B.C:N ()\nA.B:O", maxLen: 16));
    }

    static SceneObject RemedyButton => Service.Get<UIPanelService>().GetPanel(UIPanelIds.Error).Object.FindDeep("Remedy")!;

    static string TextOf(LocID id) => LocManager.GetTextViaLocHashID(id);

    static string WaitForErrorText() => StepUntilOpen(UIPanelIds.Error).Object.FindDeep("Message")!.Get<TextLabel>()!.Text;
}
