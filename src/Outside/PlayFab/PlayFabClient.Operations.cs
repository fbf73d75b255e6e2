namespace Lumavale.Outside.PlayFab;

public sealed partial class PlayFabClient
{
    public Task<PlayFabResult<LoginResult>> LoginWithCustomID(string customId, bool createAccount, PlayerCombinedInfoRequest? info = null) =>
        Login("LoginWithCustomID", "CustomId", customId, createAccount, info);

    /// <param name="isTrial">True to learn only which player the account belongs to: the player of the last login stays logged in.</param>
    public Task<PlayFabResult<LoginResult>> LoginWithFacebook(
        string accessToken, bool createAccount, PlayerCombinedInfoRequest? info = null, bool isTrial = false) =>
        Login("LoginWithFacebook", "AccessToken", accessToken, createAccount, info, isTrial);

    /// <inheritdoc cref="LoginWithFacebook"/>
    public Task<PlayFabResult<LoginResult>> LoginWithApple(
        string identityToken, bool createAccount, PlayerCombinedInfoRequest? info = null, bool isTrial = false) =>
        Login("LoginWithApple", "IdentityToken", identityToken, createAccount, info, isTrial);

    public Task<PlayFabResult<EmptyResult>> LinkFacebookAccount(string accessToken) =>
        Post<EmptyResult>("Client/LinkFacebookAccount", new() { ["AccessToken"] = accessToken });

    public Task<PlayFabResult<EmptyResult>> LinkApple(string identityToken) =>
        Post<EmptyResult>("Client/LinkApple", new() { ["IdentityToken"] = identityToken });

    public Task<PlayFabResult<EmptyResult>> UnlinkFacebookAccount() => Post<EmptyResult>("Client/UnlinkFacebookAccount", []);

    public Task<PlayFabResult<EmptyResult>> UnlinkApple() => Post<EmptyResult>("Client/UnlinkApple", []);

    public Task<PlayFabResult<EmptyResult>> UnlinkCustomID(string customId) => Post<EmptyResult>("Client/UnlinkCustomID", new() { ["CustomId"] = customId });

    public Task<PlayFabResult<GetAccountInfoResult>> GetAccountInfo(string playFabId) =>
        Post<GetAccountInfoResult>("Client/GetAccountInfo", new() { ["PlayFabId"] = playFabId });

    public Task<PlayFabResult<GetPlayerProfileResult>> GetPlayerProfile(string playFabId, ProfileConstraints? shown = null) =>
        Post<GetPlayerProfileResult>("Client/GetPlayerProfile", new() { ["PlayFabId"] = playFabId, ["ProfileConstraints"] = PlayFabJson.Write(shown) });

    public Task<PlayFabResult<EmptyResult>> UpdateUserTitleDisplayName(string displayName) =>
        Post<EmptyResult>("Client/UpdateUserTitleDisplayName", new() { ["DisplayName"] = displayName });

    public Task<PlayFabResult<EmptyResult>> AddOrUpdateContactEmail(string emailAddress) =>
        Post<EmptyResult>("Client/AddOrUpdateContactEmail", new() { ["EmailAddress"] = emailAddress });

    public Task<PlayFabResult<EmptyResult>> AndroidDevicePushNotificationRegistration(string deviceToken) =>
        Post<EmptyResult>("Client/AndroidDevicePushNotificationRegistration", new() { ["DeviceToken"] = deviceToken });

    public Task<PlayFabResult<GetTimeResult>> GetTime() => Post<GetTimeResult>("Client/GetTime", []);

    /// <summary>Returns everything when there are no keys.</summary>
    public Task<PlayFabResult<GetTitleDataResult>> GetTitleData(IEnumerable<string>? keys = null) =>
        Post<GetTitleDataResult>("Client/GetTitleData", new() { ["Keys"] = ListOf(keys) });

    public Task<PlayFabResult<GetCatalogItemsResult>> GetCatalogItems(string catalogVersion) =>
        Post<GetCatalogItemsResult>("Client/GetCatalogItems", new() { ["CatalogVersion"] = catalogVersion });

    public Task<PlayFabResult<GetUserInventoryResult>> GetUserInventory() => Post<GetUserInventoryResult>("Client/GetUserInventory", []);

    /// <param name="requestId">The backend carries out each id once, and gives the first answer again for any repetition.</param>
    public Task<PlayFabResult<PurchaseItemResult>> PurchaseItem(string itemId, string virtualCurrency, int price, string requestId) =>
        Post<PurchaseItemResult>("Client/PurchaseItem", new()
        {
            ["ItemId"] = itemId,
            ["VirtualCurrency"] = virtualCurrency,
            ["Price"] = price,
            ["CustomTags"] = Tags(requestId),
        });

    /// <summary>Returns everything when there are no keys.</summary>
    public Task<PlayFabResult<GetUserDataResult>> GetUserData(IEnumerable<string>? keys = null) =>
        Post<GetUserDataResult>("Client/GetUserData", new() { ["Keys"] = ListOf(keys) });

    public Task<PlayFabResult<EmptyResult>> UpdateUserData(IReadOnlyDictionary<string, string> data) =>
        Post<EmptyResult>("Client/UpdateUserData", new()
        {
            ["Data"] = new JsonObject(data.Select(entry => KeyValuePair.Create(entry.Key, (JsonNode?)entry.Value))),
        });

    public Task<PlayFabResult<GetObjectsResult>> GetObjects() => Post<GetObjectsResult>("Object/GetObjects", new() { ["Entity"] = Entity() });

    /// <param name="objects">JSON text by the object's name.</param>
    public Task<PlayFabResult<EmptyResult>> SetObjects(IReadOnlyDictionary<string, string> objects) => Post<EmptyResult>("Object/SetObjects", new()
    {
        ["Entity"] = Entity(),
        ["Objects"] = new JsonArray([.. objects.Select(entry => new JsonObject { ["ObjectName"] = entry.Key, ["EscapedDataObject"] = entry.Value })]),
    });

    public Task<PlayFabResult<GetFilesResult>> GetFiles() => Post<GetFilesResult>("File/GetFiles", new() { ["Entity"] = Entity() });

    public Task<PlayFabResult<InitiateFileUploadsResult>> InitiateFileUploads(IEnumerable<string> fileNames) =>
        Post<InitiateFileUploadsResult>("File/InitiateFileUploads", new() { ["Entity"] = Entity(), ["FileNames"] = ListOf(fileNames) });

    public Task<PlayFabResult<EmptyResult>> AbortFileUploads(IEnumerable<string> fileNames) =>
        Post<EmptyResult>("File/AbortFileUploads", new() { ["Entity"] = Entity(), ["FileNames"] = ListOf(fileNames) });

    public Task<PlayFabResult<EmptyResult>> FinalizeFileUploads(IEnumerable<string> fileNames) =>
        Post<EmptyResult>("File/FinalizeFileUploads", new() { ["Entity"] = Entity(), ["FileNames"] = ListOf(fileNames) });

    public Task<PlayFabResult<EmptyResult>> WriteEvents(params IEnumerable<EventContents> events) =>
        Post<EmptyResult>("Event/WriteEvents", new() { ["Events"] = new JsonArray([.. events.Select(PlayFabJson.Write)]) });

    public Task<PlayFabResult<EmptyResult>> WriteTelemetryEvents(params IEnumerable<EventContents> events) =>
        Post<EmptyResult>("Event/WriteTelemetryEvents", new() { ["Events"] = new JsonArray([.. events.Select(PlayFabJson.Write)]) });

    /// <param name="version">Null for the current version.</param>
    public Task<PlayFabResult<GetLeaderboardResult>> GetLeaderboard(
        string statisticName, int maxResultsCount, int? version = null, int startPosition = 0, ProfileConstraints? shown = null) =>
        Post<GetLeaderboardResult>("Client/GetLeaderboard", new()
        {
            ["StatisticName"] = statisticName,
            ["MaxResultsCount"] = maxResultsCount,
            ["Version"] = version,
            ["StartPosition"] = startPosition,
            ["ProfileConstraints"] = PlayFabJson.Write(shown),
        });

    /// <summary>The logged-in player's own entry, with as many neighbours as there is room for.</summary>
    public Task<PlayFabResult<GetLeaderboardResult>> GetLeaderboardAroundPlayer(string statisticName, int maxResultsCount, int? version = null) =>
        Post<GetLeaderboardResult>("Client/GetLeaderboardAroundPlayer", new()
        {
            ["PlayFabId"] = Context?.PlayFabId,
            ["StatisticName"] = statisticName,
            ["MaxResultsCount"] = maxResultsCount,
            ["Version"] = version,
        });

    /// <inheritdoc cref="PurchaseItem"/>
    public Task<PlayFabResult<ExecuteFunctionResult>> ExecuteFunction(string functionName, JsonNode? parameter, string requestId)
    {
        // Some functions only carry the name of another, which does the work.
        string subject = parameter is JsonObject carrier && carrier["FunctionName"] is { } inner ? $"{functionName}.{inner}" : functionName;
        return Post<ExecuteFunctionResult>("CloudScript/ExecuteFunction", new()
        {
            ["Entity"] = Entity(),
            ["FunctionName"] = functionName,
            ["FunctionParameter"] = parameter?.DeepClone(),
            ["GeneratePlayStreamEvent"] = true,
            ["CustomTags"] = Tags(requestId),
        }, subject);
    }

    public Task<PlayFabResult<ExecuteFunctionResult>> ExecuteCloudScript(string functionName, JsonNode? parameter, bool generatePlayStreamEvent) =>
        RunScript("Client/ExecuteCloudScript", functionName, parameter, generatePlayStreamEvent);

    public Task<PlayFabResult<ExecuteFunctionResult>> ExecuteEntityCloudScript(string functionName, JsonNode? parameter, bool generatePlayStreamEvent) =>
        RunScript("CloudScript/ExecuteEntityCloudScript", functionName, parameter, generatePlayStreamEvent);

    async Task<PlayFabResult<LoginResult>> Login(
        string operation, string proofName, string proof, bool createAccount, PlayerCombinedInfoRequest? info, bool isTrial = false)
    {
        var answer = await Post<LoginResult>($"Client/{operation}", new()
        {
            ["TitleId"] = TitleId,
            [proofName] = proof,
            ["CreateAccount"] = createAccount,
            ["InfoRequestParameters"] = PlayFabJson.Write(info),
        });
        if (!isTrial && answer.Result is { } login) Context = login.AuthenticationContext;
        return answer;
    }

    Task<PlayFabResult<ExecuteFunctionResult>> RunScript(string path, string functionName, JsonNode? parameter, bool generatePlayStreamEvent) =>
        Post<ExecuteFunctionResult>(path, new()
        {
            ["FunctionName"] = functionName,
            ["FunctionParameter"] = parameter?.DeepClone(),
            ["RevisionSelection"] = "Live",
            ["GeneratePlayStreamEvent"] = generatePlayStreamEvent,
        }, subject: functionName);

    JsonNode? Entity() => PlayFabJson.Write(Context?.Entity);

    static JsonObject Tags(string requestId) => new() { ["RequestId"] = requestId };

    static JsonArray? ListOf(IEnumerable<string>? texts) => texts == null ? null : new JsonArray([.. texts.Select(text => (JsonNode)text)]);
}
