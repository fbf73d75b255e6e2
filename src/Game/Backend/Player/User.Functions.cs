using System.Text.Json;
using System.Text.Json.Nodes;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

// Runs the backend's functions, and hands each part of their answers to the code that it concerns.
public sealed partial class User
{
    /// <summary>The parts of an answer that hold totals, which may be out of date when the answer comes late.</summary>
    static readonly string[] perishableKeys =
    [
        CommonResponseKeys.CoreData, CommonResponseKeys.SecondaryCoreData,
        CommonResponseKeys.Inventory, CommonResponseKeys.CurrencyInventory,
        CommonResponseKeys.InventoryChanges, // it names the new balances, not the differences
    ];

    /// <summary>The updater for each part of an answer, by the <see cref="CommonResponseKeys"/>. A new one replaces the one that was there.</summary>
    public static Dictionary<string, Action<JsonNode>> CustomUpdaterCallbacks { get; } = [];

    /// <summary>Updaters for the saved records of events, by the records' keys. Nothing calls them yet.</summary>
    public static Dictionary<string, Action<JsonNode>> CustomLiveUpdateCallbacks { get; } = [];

    /// <summary>
    /// Runs a function, and hands each part of its answer to the updater for it. Returns the answer, or its "ReturnData". Call it inside
    /// <see cref="AsyncCall"/>: this repeats it when the connection fails, and the backend carries it out only once.
    /// </summary>
    public async Task<JsonNode> RunGenericUpdateServerScript(string functionName, object? args)
    {
        RequireSignedIn();
        var result = await serverInterface.ServerScript.ExecuteFunctionAsync(functionName, args);
        RequireSignedIn();
        freshness.WriteEnded();

        AzureResponseCommon response;
        try { response = await TakeIn(result, functionName); }
        catch
        {
            // The function has run, and may have charged for it.
            DoubtEverything();
            throw;
        }
        await ReportErrors(functionName, response);
        var returned = response.CommonResponseData?[CommonResponseKeys.ReturnData];
        return returned is JsonObject or JsonArray ? returned : result;
    }

    async Task<AzureResponseCommon> TakeIn(JsonNode result, string functionName)
    {
        // A repeated request gets its first answer, which knows nothing of later calls.
        bool isStale = RequestIds.IsRepetition;
        if (isStale) await Task.WhenAll(FetchInventory(freshFetch: true), FetchFastUserDataAsync());
        RequireSignedIn();

        var response = result.To<AzureResponseCommon>()!;
        foreach (var (key, value) in response.CommonResponseData ?? [])
        {
            if (key == CommonResponseKeys.ReturnData || (isStale && perishableKeys.Contains(key))) continue;
            if (!CustomUpdaterCallbacks.TryGetValue(key, out var update))
                EngineLog.Error($"Data returned that was not expected: {key}\nCloudscript: {functionName}");
            else if (value != null) update(value);
        }
        return response;
    }

    /// <inheritdoc cref="RunGenericUpdateServerScript"/>
    public async Task<T?> RunGenericUpdateServerScript<T>(string functionName, object? args) =>
        (await RunGenericUpdateServerScript(functionName, args)).To<T>();

    /// <summary>
    /// Runs a function that must not be lost: it is tried again, and then the player is asked. All attempts are made for this player, and fail once
    /// another one has signed in.
    /// </summary>
    public async Task<JsonNode> SaveProgress(
        string functionName, object? args, AsyncCall.LoadingScreenType loadingScreen = AsyncCall.LoadingScreenType.UnobtrusiveLoadingIcon) =>
        (await AsyncCall.TryAllowRetry(() => RunGenericUpdateServerScript(functionName, args), "Error_NotSaved", "Error_Connection", loadingScreen)).Result!;

    /// <summary>Runs one of the small functions that <see cref="CommonFunctionModel"/> carries.</summary>
    public Task<JsonNode> RunCommonServerScript<T>(T args) where T : CommonFunctionModel.Request =>
        RunGenericUpdateServerScript(CommonFunctionModel.FunctionName, args);

    public Task Debug_UnlockAllBoosters() => RunGenericUpdateServerScript(UnlockAllBoosters.FunctionName, new UnlockAllBoosters.Request());

    public Task Debug_SetCurrentWeddingID(int weddingID) =>
        RunGenericUpdateServerScript(SetCurrentWedding.FunctionName, new SetCurrentWedding.Request { WeddingID = weddingID });

    public Task Debug_SetCurrentWeddingTask(int taskNumber) =>
        RunGenericUpdateServerScript(SetCurrentTask.FunctionName, new SetCurrentTask.Request { TaskNumber = taskNumber });

    public Task Debug_SetMatch3LevelAsync(int level)
    {
        CoreData.Match3Level = level;
        return Debug_SaveCoreDataAsync();
    }

    /// <summary>Sends the core record. Unlike a save, this can take progress back.</summary>
    public Task Debug_SaveCoreDataAsync() =>
        RunGenericUpdateServerScript(SaveCoreData.FunctionName, new SaveCoreData.Request { coreDataJSON = JsonHelper.ToText(core.ToJson()) });

    /// <summary>Changes the statistic in the game only; <see cref="SetStatistic"/> changes it on the backend.</summary>
    public void Debug_SetLoadedStatistic(string name, int value)
    {
        LoadedStatistics ??= [];
        var statistic = LoadedStatistics.GetValueOrDefault(name) ?? new() { StatisticName = name };
        LoadedStatistics[name] = statistic with { Value = value };
    }

    /// <summary>Logs the errors that an answer names, and shows the player the one meant for them. None of them makes the call fail.</summary>
    static async Task ReportErrors(string functionName, AzureResponseCommon response)
    {
        foreach (var error in response.APIErrors ?? []) EngineLog.Error($"Azure function encountered an API error '{functionName}': \n {error}");
        if (response.DisplayedError is { } displayed)
        {
            EngineLog.Error("An error was encountered in a server script: " + displayed);
            Reporting.AppPlatform.RecordException(new PlayFabAPIException(displayed, "from: " + functionName, PlayFabErrorCode.Unknown));
            await ServerService.ShowErrorPopup(LocSubstring.AsWritten(displayed));
        }
        else if (response.Exception is { } exception)
        {
            EngineLog.Error($"An exception was encountered in a server script: {exception}\n{response.ExceptionStacktrace}");
            Reporting.AppPlatform.RecordException(new PlayFabAPIException(exception, response.ExceptionStacktrace, PlayFabErrorCode.Unknown));
        }
    }

    void RegisterUpdaters()
    {
        var updaters = CustomUpdaterCallbacks;
        updaters[CommonResponseKeys.CoreData] = value => UpdateRecord(core, value);
        updaters[CommonResponseKeys.SecondaryCoreData] = value => UpdateRecord(secondary, value);
        updaters[CommonResponseKeys.Inventory] = value => UpdateInventory(serverInterface.Inventory.ParseInventory(value));
        updaters[CommonResponseKeys.CurrencyInventory] = value => UpdateCurrencyInventory(serverInterface.Inventory.ParseInventory(value));
        updaters[CommonResponseKeys.InventoryChanges] = UpdateInventoryChanges;
        updaters[CommonResponseKeys.StatisticUpdates] = value => UpdateStatistics(value, (statistic, change) => statistic.Value += change.To<int>());
        updaters[CommonResponseKeys.StatisticVersionUpdates] = value => UpdateStatistics(value, (statistic, version) => statistic.Version = version.To<uint>());
    }

    void UpdateRecord<T>(StoredRecord<T> record, JsonNode value) where T : class, new()
    {
        record.TakeAnswered(value);
        serverInterface.UserData.UpdateDataCache(UserDataStorageType.ObjectData, record.Key, value, "Cloudscript Update", pushDataChangedEvent: true);
    }

    void UpdateStatistics(JsonNode value, Action<StatisticValue, JsonNode> update)
    {
        if (value is not JsonObject changes) throw new InvalidOperationException($"Statistic changes returned in wrong format! {value}");
        if (LoadedStatistics == null) throw new InvalidOperationException("Statistic not set!");
        foreach (var (name, change) in changes)
        {
            var statistic = LoadedStatistics.GetValueOrDefault(name) ?? new StatisticValue { StatisticName = name };
            update(statistic, change ?? throw new JsonException($"The statistic {name} has no number"));
            LoadedStatistics[name] = statistic;
        }
    }

    [BeforeFirstScene]
    static void Init()
    {
        CustomUpdaterCallbacks.Clear();
        CustomLiveUpdateCallbacks.Clear();
    }
}
