using System.Text.Json;
using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Async;

/// <summary>
/// Changes objects of the running game as the server's documents say, without a new build: assets and services while they start, and whatever else is
/// passed to <see cref="ApplyConfig"/> under a name. Nothing is written back. The document holds an entry for each name. Its "Override…" members are
/// patches (see <see cref="DeltaConfigPatch"/>). Its "ConditionalOverride…" members hold patches that apply only when all their "Condition…" members are
/// true.
/// </summary>
[DependsOn(typeof(IServerService), typeof(IRemoteConfigService))]
public sealed class DeltaConfigService : IDeltaConfigService, IServicePriority
{
    const string DeltaConfigTitleDataKey = "DeltaConfig";
    const string OverrideDataKey = "Override", ConditionalOverrideDataKey = "ConditionalOverride", ConditionalDataKey = "Condition";
    const string RemoteConfigVariable = "RemoteConfig:";

    /// <summary>True when a start has failed: a slip in the document may be to blame, so the next one does without it.</summary>
    static bool isDocumentSuspect;

    static bool isDocumentLeftOut;

    IServerService server = null!;
    IRemoteConfigService remoteConfig = null!;

    /// <summary>Gives the document with this key, as <see cref="JsonHelper.Parse"/> reads it. With several listeners, the last one's answer counts.</summary>
    public static event Func<string, JsonNode?>? GetDataFunc;

    /// <summary>True to use the documents that are not published yet. It is stored on this device.</summary>
    public static bool UseStagingData
    {
        get => Preferences.GetInt(nameof(UseStagingData)) == 1;
        set => Preferences.Set(nameof(UseStagingData), value ? 1 : 0);
    }

    public int ServicePriority => 1000;

    public void InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        if (!isDocumentLeftOut) GameFrameworkBootstrapper.StartFailed += _ => StartWithoutDocument();
        DeltaConfigPatch.StoredReferences.Clear();
        ServiceProvider.OnServiceInitEssentialsStart += service => ApplyConfig($"{service.GetType().Name}_Start", service);
        var items = Assets.Load<DeltaConfigItems>("framework/patched");
        foreach (var asset in items.extraReferences) DeltaConfigPatch.StoredReferences[asset.Name] = asset;
        foreach (var item in items.configItems) ApplyConfig(item.name, item.obj);
    }

    public void InitFinal()
    {
        foreach (var service in Service.GetAll<IService>()) ApplyConfig(service.GetType().Name, service);
        if (Service.TryGet<IMatch3Service>() is { } match3) ApplyConfig(match3.settings.Name, match3.settings);
    }

    /// <summary>Patches the object with the document's entry of this name, if there is one, and hands it back. A bad entry is logged and passed over.</summary>
    public T ApplyConfig<T>(string configName, T target) where T : class
    {
        if (Match3TestLevel.IsInTestLevel) return target;
        DeltaConfigPatch.StoredReferences[configName] = target;
        if (FindEntry(configName) is not { } entry) return target;
        EngineLog.Info($"DeltaConfigService@ Patching {configName}");
        foreach (var (name, value) in entry)
        {
            if (name.StartsWith(OverrideDataKey, StringComparison.Ordinal)) DeltaConfigPatch.ApplySingle(value, target);
            else if (name.StartsWith(ConditionalOverrideDataKey, StringComparison.Ordinal)) ApplyConditional(configName, name, value, target);
        }
        return target;
    }

    /// <summary>True when the document has an entry of this name.</summary>
    public bool HasEntry(string configName) => FindEntry(configName) != null;

    static JsonObject? FindEntry(string configName) =>
        isDocumentLeftOut ? null : (GetDataFunc?.Invoke(DeltaConfigTitleDataKey) as JsonObject)?[configName] as JsonObject;

    static void StartWithoutDocument()
    {
        isDocumentSuspect = true;
        GameStart.Restart();
    }

    void ApplyConditional(string configName, string name, JsonNode? value, object target)
    {
        try
        {
            if (value is not JsonObject conditional) throw new FormatException("A conditional override must be a JSON object");
            foreach (var (key, condition) in conditional)
                if (key.StartsWith(ConditionalDataKey, StringComparison.Ordinal) && condition?.GetValueKind() == JsonValueKind.String
                    && !ProcessCondition(condition.GetValue<string>())) return;
            foreach (var (key, patch) in conditional)
                if (key.StartsWith(OverrideDataKey, StringComparison.Ordinal)) DeltaConfigPatch.ApplySingle(patch, target);
        }
        catch (Exception error) { EngineLog.Exception(error, $"{configName}.{name}"); }
    }

    /// <summary>A condition is "variable=value".</summary>
    bool ProcessCondition(string condition)
    {
        int split = condition.IndexOf('=');
        if (split < 0) throw new FormatException($"The condition \"{condition}\" has no \"=\"");
        if (GetConditionValue(condition[..split]) is not { } value)
        {
            EngineLog.Error($"Invalid LHS value! {condition}");
            return false;
        }
        try { return value.Equals(DeltaConfigPatch.FromText(condition[(split + 1)..], value.GetType())); }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"Failed to process condition {condition}");
            return false;
        }
    }

    object? GetConditionValue(string key) => key switch
    {
        "BundleVersion" => CurrentBundleVersion.BundleVersion,
        "Platform" => Platform.Current.ToString(),
        "Match3Level" => server.User.CurrentMatch3Level,
        "Wedding" => server.User.CurrentWeddingId,
        "Streak" => server.User.CurrentStreak,
        _ when key.StartsWith(RemoteConfigVariable, StringComparison.Ordinal) =>
            remoteConfig.ConfigValues.TryGetValue(key[RemoteConfigVariable.Length..], out var value) && value.BooleanValue,
        _ => null,
    };

    [BeforeFirstScene]
    static void Init()
    {
        GetDataFunc = null;
        isDocumentLeftOut = isDocumentSuspect;
        isDocumentSuspect = false;
    }
}
