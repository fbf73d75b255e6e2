using System.Numerics;
using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Outside.Analytics;
using Lumavale.Tests;

namespace Lumavale.Async;

public class DeltaConfigTests : GameTest
{
    readonly Target target = new();

    enum Mood { Sad, Happy }

    class Base
    {
        int hidden = 1;
        public int Hidden => hidden;
    }

    sealed class Target : Base
    {
        public int Number = 1, Other = 1;
        public float Share { get; set; }
        public Mood Mood = Mood.Sad;
        public string? Text = "old";
        public Inner Inner = new();
        public Inner? Missing = null;
        public Vector2 Place = new(1, 2);
        public int[] Array = [1, 2, 3];
        public List<Inner> List = [new() { Size = 1 }, new() { Size = 2 }];
        public Dictionary<int, string> Names = new() { [1] = "one", [2] = "two" };
        public HttpClient? Client = new();
        public RecordBook Book = new();
        public UIButton Button = new();
        public Asset? Asset = null;
        public Picture? Picture = null;
        public List<Mood> Moods = [];
        public List<Pair> Pairs = [];
        public string Called = "";

        void Call(int number) => Called += $"number {number};";
        void Call(bool flag) => Called += $"flag {flag};";
        Inner Find(string list, int index) => list == "List" ? List[index] : Inner;
    }

    sealed class Inner
    {
        public int Size = 5, Weight = 5;
    }

    sealed record Pair(int First, int Second);

    void Patch(string json) => DeltaConfigPatch.ApplySingle(JsonNode.Parse(json.Replace('\'', '"')), target);

    [Fact]
    public void Members_are_set_and_objects_changed_in_place()
    {
        var inner = target.Inner;
        Patch("""
            {'Number': 20, 'hidden': 7, 'Share': 0.5, 'Mood': 'Happy', 'Text': null, 'Inner': {'Size': 9}, 'Missing': {'Size': 3}, 'Place': {'Y': 8},
             '@set:count': 'Number', 'Other': '@get[count]'}
            """);
        Assert.Equal((20, 7, .5f, Mood.Happy, null, 20), (target.Number, target.Hidden, target.Share, target.Mood, target.Text, target.Other));
        Assert.Same(inner, target.Inner);
        Assert.Equal((9, 5, 3), (inner.Size, inner.Weight, target.Missing!.Size));
        Assert.Equal(new Vector2(1, 8), target.Place);

        Patch("{'Inner=': {'Size': 1}}");
        Assert.NotSame(inner, target.Inner);
    }

    [Fact]
    public void Elements_are_changed_added_and_removed()
    {
        var list = target.List;
        var first = target.List[0];
        Patch("""
            {'Array[1]-': 0, 'Array+': 9, 'List+': {'Size': 3}, 'List[0]': {'Weight': 1}, 'List[1]=': {'Weight': 2},
             'Names[1]': 'uno', 'Names[2]-': 0, 'Names[3]': 'three', 'Names': {'[4]': 'four'}}
            """);
        Assert.Equal([1, 3, 9], target.Array);
        Assert.Same(list, target.List);
        Assert.Same(first, list[0]);
        Assert.Equal([(1, 1), (5, 2), (3, 5)], list.Select(i => (i.Size, i.Weight)));
        Assert.Equal("1 uno, 3 three, 4 four", string.Join(", ", target.Names.Select(pair => $"{pair.Key} {pair.Value}")));
    }

    [Fact]
    public void Methods_are_chosen_by_what_their_arguments_can_be()
    {
        Patch("{'@call:Call(True)': 0, '@call:Call(12)': 0, '@call:Find(List,1)': {'Size': 7}}");
        Assert.Equal("flag True;number 12;", target.Called);
        Assert.Equal(7, target.List[1].Size);
    }

    [Theory]
    [InlineData("{'Nobody': 1, 'Number': 2}", 1, "Failed to find field Nobody in delta object!")] // ends the patch of its object
    [InlineData("{'Inner': {'Nobody': 1}, 'Number': 2}", 2, "Failed to find field Nobody in delta object!")]
    [InlineData("{'Number': 'many', 'Number=': 2}", 2, "Failed to set property due to exception Number")]
    [InlineData("{'Called': null, 'Number': 2}", 2, "The member can't be empty")]
    [InlineData("{'Array[7]-': 0, 'Number': 2}", 2, "Failed to set property due to exception Array[7]-")]
    [InlineData("{'Client': {'Timeout': '0:0:1'}, 'Number': 2}", 2, "Documents can't reach System.Net.Http.HttpClient")]
    [InlineData("{'@call:GetType()': {'_impl': 1}, 'Number': 2}", 2, "Documents can't reach System.RuntimeType")]
    [InlineData("{'@static:System.IO.File': {'@call:Delete(/tmp/x)': 0}, 'Number': 2}", 2, "Failed to find static class System.IO.File")]
    [InlineData("{'@static:DataFolder': {'Path': '/tmp/x'}, 'Number': 2}", 2, "Failed to find static class DataFolder")]
    [InlineData("{'@static:DataManager': {'Instance': {'@call:DeleteProfileData()': 0}}, 'Number': 2}", 2, "Documents can't reach Lumavale.Utilities.DataManager")]
    [InlineData("{'@static:EnvironmentSettings': {'@set:keys': 'data'}, 'Number': 2}", 2, "Documents can't reach Lumavale.Utilities.EnvironmentSettings")]
    [InlineData("{'Book': {'file': '/tmp/x'}, 'Number': 2}", 2, "Documents can't reach Lumavale.Outside.Analytics.RecordBook")]
    [InlineData("{'Button': {'@call:Press()': 0}, 'Number': 2}", 2, "Failed to find method Press")]
    [InlineData("{'Button': {'OnClick': {'@call:Invoke()': 0}}, 'Number': 2}", 2, "Documents can't reach Lumavale.Engine.EventList")]
    [InlineData("{'Button': {'@set:clicks': 'OnClick'}, 'Number': 2}", 2, "Documents can't reach Lumavale.Engine.EventList")]
    [InlineData("{'Number+': 1, 'Number': 2}", 1, "Can't write to array! Int32 Number+")] // ends the patch of its object
    [InlineData("{'Asset': '@address[no/such]', 'Number': 2}", 2, "no/such")]
    public void A_bad_entry_is_logged_and_the_rest_applies(string patch, int number, string problem)
    {
        Patch(patch);
        Assert.Equal(number, target.Number);
        Assert.Contains(problem, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Pictures_records_and_whole_lists_can_be_written_and_of_a_doubled_name_the_last_counts()
    {
        Assert.True(ContentFolders.Open());
        DeltaConfigService.GetDataFunc += _ => JsonHelper.Parse("""
            {"target": {"Override": {"Other": 9}},
             "target": {"Override": {"Number": 3}, "Override": {"Picture": "@address[ui/card]:Picture", "Moods": ["Happy", "Sad"], "Pairs+": {"First": 1}, "Pairs+": {"Second": 2}}}}
            """);
        new DeltaConfigService().ApplyConfig("target", target);
        Assert.Equal((1, 1, Assets.Load<Picture>("ui/card"), new Pair(0, 2)), (target.Number, target.Other, target.Picture, Assert.Single(target.Pairs)));
        Assert.Equal([Mood.Happy, Mood.Sad], target.Moods);
    }

    [Fact]
    public void Static_members_of_the_game_and_objects_of_the_scene_can_be_reached()
    {
        var card = new SceneObject("Card");
        var title = new SceneObject("Title", card);
        title.Add<DestroyForPlatforms>();
        DeltaConfigPatch.ApplySingle(
            JsonNode.Parse("""
                {"@child[0]:DestroyForPlatforms": {"DestroyOnPlatforms": "Web"}, "@FIND[Title]": {"Name": "Headline"},
                 "@static:Orvane.Log": {"LogLevel": "Warning"}, "@child[1]": {"Name": "none"}}
                """), card);
        Assert.Equal(("Headline", PlatformFlags.Web), (title.Name, title.Get<DestroyForPlatforms>()!.DestroyOnPlatforms));
        Assert.Equal(Log.Severity.Warning, Log.LogLevel);
        Assert.Contains("Failed to find object reference @child[1]!", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void The_document_that_comes_with_the_game_changes_a_setting_and_a_service()
    {
        Assert.True(ContentFolders.Open());
        StepUntil(new ServiceProvider(new GameSettings
        {
            ServiceTypes = [nameof(DeltaConfigService), nameof(FacebookService), nameof(ServerService), nameof(FirebaseMessagingService), nameof(FirebaseRemoteConfigService)],
        }).InitServicesAsync());
        var settings = QVServerSettings.Settings;
        Assert.Equal((8, 8, 150), (settings.PlayFabLoggingSettings.ErrorStacktraceMaxLines, settings.IAPPromptShowPastLevel, settings.MaxMatch3Level));
        Assert.Equal("false", Service.Get<IRemoteConfigService>().ConfigValues["currency_pack_variants"].ToString());
    }

    [Theory]
    [InlineData("Match3Level=12", true)]
    [InlineData("Match3Level=13", false)]
    [InlineData("Match3Level=many", false)]
    [InlineData("RemoteConfig:new_town=True", true)]
    [InlineData("RemoteConfig:unknown=true", false)]
    [InlineData("Weather=good", false)]
    [InlineData("Streak", false)]
    public void A_patch_can_depend_on_the_player_and_on_remote_values(string condition, bool holds)
    {
        Author(("framework/patched", "<DeltaConfigItems/>"));
        StepUntil(new ServiceProvider(new GameSettings { ServiceTypes = [nameof(DeltaConfigService), nameof(World)] }).InitServicesAsync());
        var document = new JsonObject
        {
            ["target"] = new JsonObject { ["ConditionalOverride"] = new JsonObject { ["Condition"] = condition, ["Override"] = new JsonObject { ["Number"] = 5 } } },
        };
        DeltaConfigService.GetDataFunc += key => key == "DeltaConfig" ? document : null;
        Service.Get<DeltaConfigService>().ApplyConfig("target", target);
        Assert.Equal(holds ? 5 : 1, target.Number);
        TakeErrors();
    }

    sealed class World : ServerOnPaper, IRemoteConfigService
    {
        public World() => (CurrentMatch3Level, CurrentWeddingId) = (12, 1);

        public IReadOnlyDictionary<string, RemoteConfigValue> ConfigValues { get; } = new Dictionary<string, RemoteConfigValue> { ["new_town"] = true };
    }
}
