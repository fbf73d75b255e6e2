using System.Text.Json.Nodes;
using System.Xml.Linq;
using Lumavale.LevelFlow;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;
using Lumavale.Tests;

namespace Lumavale.Backend;

public class CatalogueTests : PlayerGameTest
{
    [Fact]
    public void Requirements_mean_what_their_authors_expect()
    {
        Start(level: 20, prepare: player => player.Inventory.Give("booster_hammer"));
        OutsideWorld.UtcNow += TimeSpan.FromSeconds(100);
        string[] holding =
        [
            "", "Match3>=20", "match3%5==0", "Spent <= 0", "Match3<5||Spent=0", "B_booster==true",
            "B_booster===false", // "===" compares the whole id, "==" only its beginning
            "B_==true", "BT_booster>=100",
            "BT_nothing<0", // what never happened is -1 seconds ago
            "BT_>99", "AB_unknown==", "AB_unknown!=b",
            $"DEV=={(BuildMetadata.IsDebugBuild ? "true" : "yes")}", // everybody is a developer in a debug build, and only "true" means true
            "Time<2030-01-01", "Test_7>3", "TestBool_true==true", "BH_nothing==true", "SV==-1",
            "Level>5", // a condition with an unknown prefix is left out
        ];
        string[] failing =
        [
            "Match3>20", "Match3%3==0",
            "BT_booster >= 60", // the first space belongs to the item's id
            "BA==true", "BH_booster_hammer===true", "Time>=2030-01-01T00:00:00Z", "BVT_qv>=0",
        ];
        string[] faulty = ["Match3=>5", "AB_x==a=b", "Match3%x==0", "Match3>many", "DEV>true", "AB_x<1", "Test_x>3"];
        Assert.All(holding, text => Assert.True(Holds(text), text));
        Assert.All(failing, text => Assert.False(Holds(text), text));
        Assert.All(faulty, text => Assert.Throws<FormatException>(() => Holds(text)));
        Assert.False(Holds(new JsonArray("Match3>=5", "Spent>0")) || Holds("Match3 5") || Holds("Time>someday"));
        Assert.Equal(2, TakeErrors().Length);

        static bool Holds(JsonNode requirement) => OverrideRequirement.Holds(requirement, "booster_hammer");
    }

    [Fact]
    public void Overrides_go_by_priority_and_a_faulty_one_stops_nothing()
    {
        // "ovpri" may have capitals, the other names may not.
        Add("tagged", """{ "OV_b": { "req": "", "OvPri": 2, "tag": "y" }, "OV_a": { "req": "", "ovpri": 1.5, "tag": "x" }, "OV_c": { "ovpri": 3, "tag": "z" } }""");
        Add("gone", """{ "OV_": { "req": "Match3==1", "hidden": true } }""");
        Add("back", """{ "hidden": "TRUE", "OV_": { "req": "BH_gone==true", "hidden": null } }""");
        Add("mistyped", """{ "OV_": { "req": "Match3=>1", "hidden": true } }""");
        Add("circle", """{ "OV_": { "req": "BH_circle==false", "hidden": true } }""");
        Add("other_group", """{ "ab_variant": "b" }"""); // "ab_variant" hides any item that is no starter pack or limited-time offer
        Start();
        Assert.Equal(["tagged", "back", "mistyped", "circle"], ServerService.CatalogItems.Where(item => item.ItemClass == "test").Select(item => item.ItemId));
        Assert.Equal("y", ServerService.GetCatalogItemForce(" tagged ").CustomData["tag"]!.ToString());
        Assert.Equal(2, TakeErrors().Length);
    }

    [Fact]
    public void An_offer_lasts_from_its_first_view_also_across_a_restart()
    {
        const string Offer = """{ "act": "2026-01-06", "duration": 3600 }""";
        Add("offer", Offer);
        Start();
        Assert.False(IsViewable());
        OutsideWorld.UtcNow = new DateTime(2026, 1, 6, 8, 0, 0, DateTimeKind.Utc);
        Assert.True(IsViewable());
        Step(400); // the view is saved after five seconds
        Stop();
        Add("offer", Offer);
        OutsideWorld.UtcNow += TimeSpan.FromMinutes(59);
        Start();
        Assert.True(IsViewable());
        OutsideWorld.UtcNow += TimeSpan.FromMinutes(1);
        Assert.False(IsViewable());

        static bool IsViewable() => Service.Get<ServerService>().IsItemViewable("offer", markViewed: true);
    }

    [Fact]
    public void Timed_items_add_up()
    {
        Start();
        foreach (string id in new[] { "infinite_lives_15_min", "infinite_lives_30_min", "infinite_rocket_1_hour" })
            StepUntil(Player.GrantItemDirectlyAsync(ServerService.GetCatalogItemForce(id)));
        Assert.Equal(45, Math.Round(Player.CoreData.QVLives.InfiniteLivesTimeRemaining.TotalMinutes));
        Assert.Equal(60, Math.Round((Service.Get<IGameMatch3Service>().Match3Api.GetBoosterUnlimitedEndTime("Rocket") - OutsideWorld.UtcNow).TotalMinutes));
    }

    [Fact]
    public void Every_timed_item_has_a_time()
    {
        Start();
        Assert.All(ItemIds.infinite_lives_items.Concat(ItemIds.infinite_booster_items), id => Assert.NotNull(ServerService.GetCatalogItemForce(id).UsagePeriod));
    }

    /// <summary>A claim that the backend refuses is not repeated: the player would see the prize and never get it.</summary>
    [Fact]
    public void The_backend_gives_every_prize_that_is_authored()
    {
        Start();
        var prizes = Assets.Folders.SelectMany(folder => Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
            .SelectMany(file => XDocument.Load(file).Descendants("Item"))
            .Where(line => line.Attribute("ItemID") != null && line.Attribute("Amount") != null)
            .Select(line => (Id: (string)line.Attribute("ItemID")!, Amount: (int)line.Attribute("Amount")!)).Distinct().ToList();
        Assert.NotEmpty(prizes);
        StepUntil(Player.RunCommonServerScript(new SurveyClaim.Request
        {
            RewardData = new() { Rewards = prizes.ConvertAll(prize => new Reward { ItemID = prize.Id, Amount = prize.Amount }) },
        }));
    }

    static void Add(string id, string customData) => Title.Catalogue.Add(new() { ItemId = id, ItemClass = "test", CustomData = customData });
}
