/*
 * Sends wrong requests at each level and checks which error comes back. A function's refusal is a
 * message inside a successful answer, an operation's refusal is an error code, and broken bodies
 * are posted as raw HTTP, since a typed call wouldn't produce them. Where Stored is compared
 * before and after, a refusal must also leave no trace of the parts of a request that were valid.
 * The last test covers sessions: mixed up, missing and expired.
 */
using System.Net;
using System.Text.Json.Nodes;
using Lumavale.Engine;
using Lumavale.Outside.Embedded;
using Lumavale.Outside.PlayFab;
using static Lumavale.Outside.PlayFab.PlayFabErrorCode;

namespace Lumavale.Outside;

/// <summary>Requests are outside input: a wrong one gets a clear error and changes nothing.</summary>
public class RefusalTests : BackendTest
{
    /// <summary>
    /// The arguments that the race claims below share; they are valid, so that only the rewards in
    /// front of them can be the reason for the refusal.
    /// </summary>
    const string Race = "'PlrData':'{}','RaceEventDataKey':'RealtimeEvent_a'";

    /// <summary>
    /// Several cases put something valid before the mistake, such as 5 CN before -1 ST, or 300 cash
    /// before -1 stars: the valid part must not be kept. Others go just past a limit: 1501 is one
    /// more than the 1500 coins a new player has, and 2147483647 more coins would leave the range
    /// of an int. Two billion times 15 minutes are about 57,000 years, far beyond the last date a
    /// DateTime can hold.
    /// </summary>
    [Theory]
    [InlineData("ContinueLevel", "{'continueCost':-5}", "continueCost must not be negative")]
    [InlineData("ContinueLevel", "{'continueCost':1501}", "only 1500 CN")]
    [InlineData("ContinueLevel", "{'continueCost':'free'}", "whole number")]
    [InlineData("ContinueLevel", "{'continueCost':99999999999}", "whole number")]
    [InlineData("CompleteLevel", "{'expectedLevel':2,'gainedCash':300}", "at level 1")]
    [InlineData("CompleteLevel", "{'expectedLevel':-1,'isEndlessLevel':true}", "at round -1")]
    [InlineData("CompleteLevel", "{'expectedLevel':1,'gainedCash':300,'gainedStars':-1}", "gainedStars")]
    [InlineData("CompleteLevel", "{'expectedLevel':1,'gainedCash':2147483647}", "too much")]
    [InlineData("CompleteTask", "{'TaskID':1,'TaskCost':1,'TaskCoinReward':100}", "only 0 ST")]
    [InlineData("CompleteTask", "{'TaskID':1,'WeddingID':3}", "at wedding 0")]
    [InlineData("CompleteTask", "{'TaskCoinReward':100,'IsFinalTask':true,'WeddingCompleteBoosterReward':['Axe']}", "no booster Axe")]
    [InlineData("ConsumeItems", "{'items':[{'Count':1,'InstanceID':'x; DROP TABLE players'}]}", "owns no instance")]
    [InlineData("GrantItemDirectly", "{'ItemId':'unicorn'}", "no item unicorn")]
    [InlineData("GrantItemDirectly", "{'ItemId':'qv_bundle_6'}", "Only developers")]
    [InlineData("BoosterUnlockedClaim", "{'BoosterID':'booster_glove','UnlockedLevel':24,'Quantity':3}", "only at level 1")]
    [InlineData("ClaimEndlessMode", "{}", "not in the endless mode")]
    [InlineData("+RaceEventClaim", "{'Rewards':{'Rewards':[{'ItemID':'CN','Amount':5},{'ItemID':'ST','Amount':-1}]}," + Race + "}", "negative")]
    [InlineData("+RaceEventClaim", "{'Rewards':{'Rewards':[{'ItemID':'infinite_lives_15_min','Amount':2000000000}]}," + Race + "}", "too much")]
    [InlineData("+RaceEventClaim", "{'Rewards':{'Rewards':[{'ItemID':'Hammer3','Amount':2000000000}]}," + Race + "}", "too large")]
    [InlineData("+RaceEventClaim", "{'PlrData':'[1]','RaceEventDataKey':'RealtimeEvent_a'}", "JSON object")]
    [InlineData("+RaceEventClaim", "{'PlrData':'{}','RaceEventDataKey':'Monetisation'}", "must begin with")]
    [InlineData("+EndlessOfferClaim", "{'IAPItemInstanceID':'unpaid','PlrData':'{}','EndlessOfferDataKey':'RealtimeEvent_a'}", "owns no instance")]
    [InlineData("+VersusEventStart", "{'eventMinutes':30,'grantReward':true,'PlrData':'{','VersusEventDataKey':'RealtimeEvent_a'}", "PlrData")]
    [InlineData("+VersusEventClaim", "{'Rewards':{'Rewards':[{'ItemID':'gone','Amount':1}]},'PlrData':'{}','VersusEventDataKey':'RealtimeEvent_a'}", "no item gone")]
    [InlineData("SetCurrency", "{'currencyCode':'CN','newAmount':9}", "Only developers")]
    [InlineData("SaveCoreData", "{'coreDataJSON':'{}'}", "Only developers")]
    [InlineData("SetStatistic", "{'statisticKey':'isDev','value':1}", "Only developers")]
    [InlineData("SetCurrentWedding", "{}", "Only developers")]
    [InlineData("SetCurrentTask", "{}", "Only developers")]
    [InlineData("UnlockAllBoosters", "{}", "Only developers")]
    [InlineData("RevokeItems", "{}", "Only developers")]
    [InlineData("FlagUserAsDev", "{}", "Only developers")]
    public void A_function_refuses_with_its_own_error(string name, string arguments, string words)
    {
        // Taken before the call, so that the comparison at the end finds any change, including one
        // made before the error was noticed.
        string before = Stored;
        // Ok passes because the call as such succeeds; the refusal is in the Error of its result.
        // Only some words of the message are compared, so the rest of it may be reworded.
        Assert.Contains(words, Ok(Send(name, arguments)).Error?.Message);
        Assert.Equal(before, Stored);
    }

    /// <summary>
    /// Each request is wrong in one respect. Hammer3 costs 1500, so a price of 1 is wrong; Arrow3
    /// is asked for at its right price of 1800, which is more than the 1500 coins at hand; the
    /// third names the right number, 199, in a currency that can't be paid with here; the fourth
    /// lacks only the request id. In the UpdateUserData case the valid key "a" must not be stored
    /// when the other key is refused.
    /// </summary>
    [Theory]
    [InlineData("Client/PurchaseItem", "{'ItemId':'Hammer3','VirtualCurrency':'CN','Price':1,'CustomTags':{'RequestId':'a'}}", WrongPrice)]
    [InlineData("Client/PurchaseItem", "{'ItemId':'Arrow3','VirtualCurrency':'CN','Price':1800,'CustomTags':{'RequestId':'a'}}", InsufficientFunds)]
    [InlineData("Client/PurchaseItem", "{'ItemId':'qv_offer_1','VirtualCurrency':'RM','Price':199,'CustomTags':{'RequestId':'a'}}", WrongVirtualCurrency)]
    [InlineData("Client/PurchaseItem", "{'ItemId':'Hammer3','VirtualCurrency':'CN','Price':1500}", InvalidParams)]
    [InlineData("CloudScript/ExecuteFunction", "{'FunctionName':'GrantItem','CustomTags':{'RequestId':'a'}}", CloudScriptNotFound)]
    [InlineData("Client/ExecuteCloudScript", "{'FunctionName':'ContinueLevel'}", CloudScriptNotFound)]
    [InlineData("Client/CreditOrder", "{}", InvalidAPIEndpoint)]
    [InlineData("Client/UpdateUserData", "{'Data':{'a':'{}','Monetisation':'[]'}}", InvalidParams)]
    [InlineData("Object/SetObjects", "{'Objects':[{'ObjectName':'CoreData','EscapedDataObject':|{'Lives':{'extraLives':'many'}}|}]}", InvalidParams)]
    [InlineData("Object/SetObjects", "{'Objects':[{'ObjectName':'Dev','EscapedDataObject':'{'}]}", JsonParseError)]
    [InlineData("Object/SetObjects", "{'Entity':{'Id':'another'},'Objects':[]}", NotAuthorized)]
    [InlineData("Client/GetAccountInfo", "{'PlayFabId':'another'}", NotAuthorized)]
    [InlineData("Client/LoginWithFacebook", "{'AccessToken':'guessed','CreateAccount':true}", InvalidFacebookToken)]
    [InlineData("Client/LoginWithCustomID", "{'CustomId':'','CreateAccount':true}", InvalidParams)]
    [InlineData("Client/GetLeaderboard", "{'StatisticName':'EndlessScore','Version':2147483647}", LeaderboardVersionNotAvailable)]
    [InlineData("File/FinalizeFileUploads", "{'FileNames':['never sent']}", InvalidParams)]
    public void An_operation_refuses_with_an_error_code(string path, string request, PlayFabErrorCode code)
    {
        string before = Stored;
        // Post takes the path and the body as they are, which allows requests that the client's
        // own methods don't offer, such as CreditOrder or another player's id.
        Assert.Equal(code, ErrorOf(Client.Post<EmptyResult>(path, Json(request))));
        Assert.Equal(before, Stored);
    }

    [Theory]
    [InlineData("{\"Data\":", 1, JsonParseError)]
    [InlineData("{\"Data\":{},\"Data\":{}}", 1, JsonParseError)]
    [InlineData("[", 100_000, JsonParseError)]
    [InlineData("[]", 1, InvalidParams)]
    [InlineData("{\"Data\":{\"a\":\"\\ud800\"}}", 1, InvalidParams)]
    [InlineData(" ", 2_000_000, BodyTooLarge)]
    public void Broken_or_huge_json_is_told_so(string text, int times, PlayFabErrorCode code)
    {
        // The ticket is valid, so a missing login can't be the reason for the refusal. Disposing
        // this HttpClient must not dispose the Backend, which it only borrows.
        using var http = new HttpClient(Backend, disposeHandler: false) { DefaultRequestHeaders = { { "X-Authorization", Client.Context!.ClientSessionTicket } } };
        var content = new StringContent(string.Concat(Enumerable.Repeat(text, times)));
        using var answer = StepUntil(Worker.Collect(http.PostAsync(new Uri(EmbeddedBackend.Address, "Client/UpdateUserData"), content)));
        // Accepts any status from 400 to 413; the exact reason is checked by the number in the
        // body.
        Assert.InRange(answer.StatusCode, HttpStatusCode.BadRequest, HttpStatusCode.RequestEntityTooLarge);
        Assert.Equal((int)code, (int)JsonNode.Parse(answer.Content.ReadAsStream())!["errorCode"]!);
    }

    [Fact]
    public void A_session_is_one_players_for_one_day()
    {
        var mine = Client.Context!;
        var other = LogIn("another device").AuthenticationContext;
        // Taken after the second login, so that what this login stores doesn't count as a change.
        string before = Stored;

        // The player's own id with the ticket and token of another: both are genuine, but they
        // belong to somebody else, hence NotAuthorized.
        Client.Context = new(mine.PlayFabId, other.ClientSessionTicket, other.EntityToken, mine.Entity);
        Assert.Equal(NotAuthorized, ErrorOf(Send("ContinueLevel", "{'continueCost':5}")));
        // The player's own two tokens in each other's place: neither is accepted for the other,
        // hence NotAuthenticated, the same as with no context at all.
        Client.Context = new(mine.PlayFabId, sessionTicket: mine.EntityToken, entityToken: mine.ClientSessionTicket, mine.Entity);
        Assert.Equal(NotAuthenticated, ErrorOf(Client.GetUserInventory()));
        Client.Context = null;
        Assert.Equal(NotAuthenticated, ErrorOf(Client.GetObjects()));

        Client.Context = mine;
        // After exactly 24 hours a call still succeeds; one hour later the session is over.
        OutsideWorld.UtcNow += TimeSpan.FromHours(24);
        Ok(Client.GetTime());
        OutsideWorld.UtcNow += TimeSpan.FromHours(1);
        // Here the call itself fails, so the error is read from the outer result and not through
        // Ok.
        Assert.True(StepUntil(Send("ContinueLevel", "{'continueCost':5}")).Error?.IsSessionOver);
        Assert.Equal(before, Stored);
    }
}
