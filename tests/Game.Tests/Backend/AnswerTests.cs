using Lumavale.Backend;
using Lumavale.Outside.Embedded;
using Lumavale.Tests;

namespace Lumavale;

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

    /// <summary>Ours is made to remember it as the first answer to the request.</summary>
    static async Task<string> Answer(string result)
    {
        string player = Player.UserData.UserMasterId, answer = $$"""{ "FunctionResult": {{result}} }""", yielded = "";
        await Worker.Collect(EmbeddedBackend.Current!.Enqueue(
            backend => backend.Database.Run("INSERT INTO answers (player, request, answer) VALUES ($1, 'id/Any/1', $2)", player, answer), refusal => throw refusal));
        await RequestIds.Under("id", async () => yielded = JsonHelper.ToText(await Player.RunGenericUpdateServerScript("Any", null)));
        return yielded;
    }
}
