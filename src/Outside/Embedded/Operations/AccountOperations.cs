using Lumavale.Outside.PlayFab;
using Lumavale.Outside.Social;

namespace Lumavale.Outside.Embedded;

/// <summary>Logging in, the logins that lead to a player, and what the player is called.</summary>
static class AccountOperations
{
    [Operation(IsLogin = true)]
    static JsonNode? LoginWithCustomID(Request request) => LogIn(request, Players.CustomLogin, request.Body.Name("CustomId"));

    [Operation(IsLogin = true)]
    static JsonNode? LoginWithFacebook(Request request) => LogIn(request, Players.SocialLogin, SocialAccount(request));

    [Operation]
    static void LinkFacebookAccount(Request request)
    {
        var player = request.Player.Stored;
        string account = SocialAccount(request);
        if (player.FacebookId == account) return; // a repeated request
        if (player.FacebookId != null) throw new Refusal(PlayFabErrorCode.AccountAlreadyLinked, "The player is linked to an account already");
        if (request.Backend.Players.OwnerOf(Players.SocialLogin, account) != null)
            throw new Refusal(PlayFabErrorCode.LinkedAccountAlreadyClaimed, "The account is linked to another player");
        request.Backend.Players.Link(player, Players.SocialLogin, account);
    }

    [Operation]
    static void UnlinkFacebookAccount(Request request) =>
        request.Backend.Players.Unlink(request.Player.Stored, Players.SocialLogin, request.Player.Stored.FacebookId); // Unlink refuses null

    [Operation]
    static void UnlinkCustomID(Request request) => request.Backend.Players.Unlink(request.Player.Stored, Players.CustomLogin, request.Body.Name("CustomId"));

    [Operation]
    static JsonNode? GetAccountInfo(Request request) => PlayFabJson.Write(new GetAccountInfoResult { AccountInfo = AccountOf(request.Player.Stored) });

    [Operation]
    static JsonNode? GetPlayerProfile(Request request) => PlayFabJson.Write(new GetPlayerProfileResult { PlayerProfile = ProfileOf(request.Player.Stored) });

    [Operation]
    static void UpdateUserTitleDisplayName(Request request) => request.Player.Rename(request.Body.Name("DisplayName"));

    [Operation]
    static void AddOrUpdateContactEmail(Request request) => request.Player.Stored.Email = request.Body.Name("EmailAddress");

    [Operation]
    static void AndroidDevicePushNotificationRegistration(Request request) => request.Player.Stored.PushToken = request.Body.Name("DeviceToken");

    static JsonNode? LogIn(Request request, string kind, string login)
    {
        var backend = request.Backend;
        var (stored, isNew) = backend.Players.LogIn(kind, login, request.Body.Flag("CreateAccount"));
        Request.ForgetOldAnswers(backend.Database, stored.Id);
        return PlayFabJson.Write(new LoginResult
        {
            PlayFabId = stored.Id,
            NewlyCreated = isNew,
            SessionTicket = backend.Sessions.Issue(Sessions.Ticket, stored.Id),
            EntityToken = new()
            {
                EntityToken = backend.Sessions.Issue(Sessions.EntityToken, stored.Id),
                Entity = Player.EntityOf(stored.Id),
                TokenExpiration = backend.Sessions.Expiry,
            },
            InfoResultPayload = Payload(stored, new PlayerState(backend, stored).Inventory, backend.Title, request.Body.Object("InfoRequestParameters")),
        });
    }

    static PlayerCombinedInfo Payload(Player player, Inventory inventory, Title title, Fields wanted) => new()
    {
        AccountInfo = wanted.Flag("GetUserAccountInfo") ? AccountOf(player) : null,
        PlayerProfile = wanted.Flag("GetPlayerProfile") ? ProfileOf(player) : null,
        TitleData = wanted.Flag("GetTitleData") ? title.Published(wanted.Names("TitleDataKeys")) : [],
        UserData = wanted.Flag("GetUserData") ? DataOperations.DataOf(player, wanted.Names("UserDataKeys")) : [],
        PlayerStatistics = wanted.Flag("GetPlayerStatistics") ? [.. player.Statistics.Values] : [],
        UserInventory = wanted.Flag("GetUserInventory") ? [.. inventory.Items] : [],
        UserVirtualCurrency = wanted.Flag("GetUserVirtualCurrency") ? player.Balances : [],
    };

    static UserAccountInfo AccountOf(Player player) => new()
    {
        PlayFabId = player.Id,
        Created = player.Created,
        TitleInfo = new(player.DisplayName),
        FacebookInfo = player.FacebookId == null ? null : new(player.FacebookId),
    };

    static PlayerProfile ProfileOf(Player player) => new()
    {
        PlayerId = player.Id,
        DisplayName = player.DisplayName,
        PushNotificationRegistrations = player.PushToken == null ? [] : [new("GoogleCloudMessaging")],
        Statistics = [.. player.Statistics.Values.Select(value => new PlayerProfile.Statistic(value.StatisticName, value.Value, (int)value.Version))],
    };

    static string SocialAccount(Request request) =>
        LocalSocialSignIn.AccountOf(request.Body.Text("AccessToken"))
        ?? throw new Refusal(PlayFabErrorCode.InvalidFacebookToken, "The token is not one of a local account");
}
