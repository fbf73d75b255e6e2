using Lumavale.LevelFlow;
using Lumavale.Outside.Embedded;
using Lumavale.Tests;

namespace Lumavale.Backend;

/// <summary>Answers that only another backend than ours gives.</summary>
public class AnswerTests : PlayerGameTest
{
    public AnswerTests() => Start();

    [Fact]
    public void Complaints_and_unknown_parts_are_logged_and_the_rest_is_taken()
    {
        var call = Answer("""
            {
                "CommonResponseData": { "Unknown": 1, "CoreData": null, "ReturnData": [7], "StatisticUpdates": { "Score": 10 }, "CurrencyInventory": { "VirtualCurrency": { "ST": 4 } } },
                "APIErrors": [{ "error": "Slow" }], "Exception": "Oops"
            }
            """);
        Assert.Equal(("[7]", 10, 4, 1500), (StepUntil(call), Player.LoadedStatistics!["Score"].Value, Player.Currency.Stars, Player.Currency.Coins));
        Assert.Collection(TakeErrors(), error => Assert.Contains("not expected: Unknown", error), error => Assert.Contains("Slow", error), error => Assert.Contains("Oops", error));
    }

    [Fact]
    public void An_error_for_the_player_is_shown_and_the_call_goes_on_when_they_have_read_it()
    {
        var call = Answer("""{ "DisplayedError": "Closed for a wedding", "Exception": "Oops" }""");
        var popup = StepUntilOpen(UIPanelIds.Error);
        Assert.Equal(("Closed for a wedding", false), (popup.Object.FindDeep("Message")!.Get<TextLabel>()!.Text, call.IsCompleted));
        popup.UI_ClosePopup_Confirm();
        StepUntil(call);
        Assert.Single(TakeErrors());
    }

    /// <summary>The backend has done its work, so the game reads what the player owns now.</summary>
    [Theory]
    [InlineData("""{ "InventoryChanges": { "virtualCurrencyChanges": [{ "VirtualCurrency": "CN", "Balance": "many" }] } }""")]
    [InlineData("""{ "InventoryChanges": { "itemChanges": [{ "ItemId": "nothing_we_know" }] } }""")]
    [InlineData("""{ "CoreData": 7 }""")]
    [InlineData("""{ "StatisticUpdates": [] }""")]
    [InlineData("""["CoreData"]""")]
    public void An_answer_that_cannot_be_used_fails_the_call_and_what_it_has_changed_is_shown(string data)
    {
        Prepare(player => player.Core.Level = 5);
        Prepare(player => player.Inventory.SetBalance("CN", 77));
        Assert.ThrowsAny<Exception>(() => StepUntil(Answer($$"""{ "CommonResponseData": {{data}} }""")));
        StepUntil(() => (Player.Currency.Coins, Player.CurrentMatch3Level) == (77, 5));
        TakeErrors();
    }

    [Theory]
    [InlineData("""{ "Items": [] }""")]
    [InlineData("""{ "Items": null }""")]
    [InlineData("""{ "Items": [{ "ItemId": "nothing_we_know" }] }""")]
    public void A_purchase_whose_answer_names_nothing_known_is_done_all_the_same(string answer)
    {
        Prepare(player => player.Inventory.Give("booster_hammer", 3));
        StepUntil(Plant("id/call/1/PurchaseItem/1", answer));
        var api = Service.Get<IGameMatch3Service>().Match3Api;
        StepUntil(RequestIds.Under("id", () => api.PurchaseBooster("Hammer", 3)));
        Assert.Equal(3, api.GetBoosterCount("Hammer"));
        TakeErrors();
    }

    static async Task<string> Answer(string result)
    {
        string yielded = "";
        await Plant("id/Any/1", $$"""{ "FunctionResult": {{result}} }""");
        await RequestIds.Under("id", async () => yielded = JsonHelper.ToText(await Player.RunGenericUpdateServerScript("Any", null)));
        return yielded;
    }

    /// <summary>Stores this as our backend's first answer to the request with this id.</summary>
    static Task Plant(string id, string answer)
    {
        string player = Player.UserData.UserMasterId;
        return Worker.Collect(EmbeddedBackend.Current!.Enqueue(
            backend => backend.Database.Run("INSERT INTO answers (player, request, answer) VALUES ($1, $2, $3)", player, id, answer),
            refusal => throw refusal));
    }
}
