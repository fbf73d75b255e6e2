using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;
using static Lumavale.Backend.PlayFabServerAdapter;

namespace Lumavale.Backend;

/// <inheritdoc cref="IServerScriptInterface"/>
sealed class PlayFabServerScriptAdapter(PlayFabServerAdapter serverAdapter) : IServerScriptInterface
{
    public Task<JsonObject> ExecuteFunctionAsync(string functionName, object? arguments)
    {
        if (arguments is AzureRequestCommon request)
        {
            request.ScriptVersion = PlayFabVersion.ServerScriptVersion;
            request.CatalogVersion = PlayFabVersion.CatalogVersion;
            request.TitleDataVersion = PlayFabVersion.TitleDataVersion;
            request.Version = CurrentBundleVersion.Version;
        }
        string requestId = RequestIds.Next((arguments as CommonFunctionModel.Request)?.FunctionName ?? functionName);
        return Execute(functionName, "we hit a cloud script error", () =>
        {
            EngineLog.Info("Execute Azure Function: " + functionName);
            return ClientAPI.ExecuteFunction(functionName, JsonHelper.ToNode(arguments), requestId);
        });
    }

    public Task<JsonObject> ExecuteFunctionAsync(string functionName, Dictionary<string, object>? arguments, bool allowTelemetry)
    {
        // An error, because new code should call a function instead of such an older script.
        EngineLog.Error("Execute function async needs to be adapted for azure");
        arguments ??= [];
        if (AllowedFakeHours != 0) arguments["overrideExtraHours"] = AllowedFakeHours;
        arguments["serverSettingsVersion"] = serverAdapter.ServerSettingsVersion;
        var parameter = JsonHelper.ToNode(arguments);
        bool isTraced = allowTelemetry && BuildMetadata.IsDebugBuild;
        return functionName.Split('-') switch
        {
            ["Standard", var name] => Execute(functionName, null, () => ClientAPI.ExecuteCloudScript(name, parameter, isTraced)),
            ["Entity", var name] => Execute(functionName, null, () => ClientAPI.ExecuteEntityCloudScript(name, parameter, isTraced)),
            _ => Task.FromException<JsonObject>(
                new InvalidOperationException($"Invalid function name '{functionName}', must be prefixed with execution type ('Standard' or 'Entity')")),
        };
    }

    Task<JsonObject> Execute(string functionName, string? failureNote, Func<Task<PlayFabResult<ExecuteFunctionResult>>> send) =>
        serverAdapter.Exclusive($"Execute function '{functionName}'", async () =>
        {
            try
            {
                var result = VerifyPlayFabError(await send());
                if (result.Error is not { } refusal) return result.FunctionResult?.AsObject() ?? [];
                string message = $"{refusal.Message}\n{refusal.StackTrace}";
                EngineLog.Error(message);
                throw new InvalidOperationException(message);
            }
            catch (Exception error) when (error is not PlayFabAPIException { IsSessionOver: true })
            {
                if (failureNote != null) EngineLog.Info(failureNote);
                EventManager.Fire(this, new CloudscriptErrorEvent());
                throw;
            }
        });
}
