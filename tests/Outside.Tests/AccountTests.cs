using System.Net;
using System.Text.Json.Nodes;
using Lumavale.Engine;
using Lumavale.Outside.PlayFab;
using Lumavale.Outside.Social;

namespace Lumavale.Outside;

public class AccountTests : BackendTest
{
    [Fact]
    public void A_named_account_is_linked_found_again_and_gone_with_its_player()
    {
        string me = Client.Context!.PlayFabId;
        string? typed = null;
        var social = new LocalSocialSignIn(() => Task.FromResult(typed));
        Assert.True(StepUntil(social.LogIn()).Cancelled);
        typed = " Rosa ";
        string rosa = StepUntil(social.LogIn()).Token!.Text;
        Assert.Equal(PlayFabErrorCode.AccountNotFound, ErrorOf(Client.LoginWithFacebook(rosa, createAccount: false)));
        Ok(Client.LinkFacebookAccount(rosa));
        Assert.Equal(PlayFabErrorCode.AccountAlreadyLinked, ErrorOf(Client.LinkFacebookAccount(LocalSocialSignIn.TokenOf("Ben").Text)));
        Assert.Equal(social.Token!.UserId, Ok(Client.GetAccountInfo(me)).AccountInfo!.FacebookInfo!.FacebookId);

        Restart();
        Assert.Equal("Rosa", (string?)JsonNode.Parse(StepUntil(social.Get("me?fields=name,email")).RawResult!)!["name"]);
        LogIn("another device");
        Assert.Equal(PlayFabErrorCode.LinkedAccountAlreadyClaimed, ErrorOf(Client.LinkFacebookAccount(rosa)));
        Assert.Equal(PlayFabErrorCode.AccountNotLinked, ErrorOf(Client.UnlinkCustomID(Me)));
        Assert.Equal(me, Ok(Client.LoginWithFacebook(LocalSocialSignIn.TokenOf("ROSA").Text, createAccount: false)).PlayFabId);

        OutsideWorld.Fail(Fault.LostAfter);
        Assert.NotNull(ErrorOf(Send("DeleteAccount", id: "delete")));
        Run("DeleteAccount", id: "delete");
        Assert.Equal(PlayFabErrorCode.AccountNotFound, ErrorOf(Client.LoginWithFacebook(rosa, createAccount: false)));
        Assert.True(LogIn() is { NewlyCreated: true } anew && anew.PlayFabId != me);
    }

    [Fact]
    public void The_hash_changes_with_title_data_and_catalogue_and_with_nothing_else()
    {
        static int Hash() => int.Parse(LogIn().InfoResultPayload!.TitleData["CatalogHash"]);
        int first = Hash();
        Restart();
        Assert.Equal(first, Hash());
        Backend.Title.Data["1_ServerSettings"] = "{}";
        int second = Hash();
        Backend.Title.Find("Hammer3")!.VirtualCurrencyPrices!["CN"] = 1;
        Assert.Distinct([first, second, Hash()]);
    }

    [Fact]
    public void All_that_is_authored_for_the_game_to_parse_is_json()
    {
        Assert.All(Ok(Client.GetTitleData()).Data.Values, text => JsonNode.Parse(text));
        Assert.All(Ok(Client.GetCatalogItems("Main")).Catalog, item => JsonNode.Parse(item.CustomData ?? "{}")!.AsObject());
    }

    [Fact]
    public void A_file_changes_when_its_upload_is_finalised_and_is_nobody_elses()
    {
        string Upload(string text)
        {
            string address = Ok(Client.InitiateFileUploads(["../notes"])).UploadDetails.Single().UploadUrl;
            Assert.Equal(HttpStatusCode.OK, StepUntil(Client.PutFile(address, text)));
            return address;
        }

        Upload("[1]");
        Assert.Empty(Ok(Client.GetFiles()).Metadata);
        Ok(Client.FinalizeFileUploads(["../notes"]));
        string aborted = Upload("[2]");
        Ok(Client.AbortFileUploads(["../notes"]));
        Assert.Equal(HttpStatusCode.NotFound, StepUntil(Client.PutFile(aborted, "[3]")));
        Assert.Equal("[1]", StepUntil(Client.GetFile(Ok(Client.GetFiles()).Metadata["../notes"].DownloadUrl)));
        LogIn("another device");
        Assert.Empty(Ok(Client.GetFiles()).Metadata);
    }

    [Fact]
    public void No_secret_is_written_down()
    {
        var context = Client.Context!;
        Ok(Client.WriteTelemetryEvents(new EventContents("custom.orvane", "won", Json("{'level':3}"))));
        Restart();
        Assert.Contains("custom.orvane.won", File.ReadAllText(DataFolder.File("backend-events.log")));
        // The context may end up in a log.
        string all = string.Concat(Directory.GetFiles(DataFolder.Path).Select(File.ReadAllText)) + context;
        Assert.All([context.ClientSessionTicket, context.EntityToken, Me], secret => Assert.DoesNotContain(secret, all));
    }
}
