using System.Globalization;
using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.RemoteConfig;
using Lumavale.Services;
using static Lumavale.Async.ABGroupSettings;

namespace Lumavale.Meta;

/// <summary>
/// Fetches the remote values once, at the start. Developers can override them with groups of their own. If the fetch fails there are no values, and
/// every reader uses its own default.
/// </summary>
[DependsOn(typeof(FirebaseMessagingService), typeof(ServerService))]
public sealed class FirebaseRemoteConfigService : IRemoteConfigService, IServiceAsync
{
    const string CustomGroupKey = "__ABTestCustomGroup", SplitTestName = RemoteConfigKeys.SplitTestName;
    const float LongestWait = 5; // in seconds

    readonly Dictionary<string, RemoteConfigValue> configValues = [];

    public IRemoteConfigClient Client { get; } = new LocalRemoteConfig();

    public IReadOnlyDictionary<string, RemoteConfigValue> ConfigValues => configValues;

    /// <summary>The names of the split test groups to which the player belongs.</summary>
    public string[] SplitTestGroups { get; private set; } = [];

    public string? CurrentOverrideGroupName { get; private set; }

    public string EssentialsLoadingMessage => "Loading Firebase Remote Config";

    public async Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(FirebaseRemoteConfigService));
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => parameters["splitTestName"] = string.Join(',', SplitTestGroups);
        try { await Fetch(); }
        catch (Exception error) when (error is IOException or TimeoutException) { EngineLog.Warning($"No remote values: {error.Message}"); }
        LoadSplitTestGroups();
        step.SendComplete();
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <param name="requiredValue">A <c>string</c> or a <c>bool</c>.</param>
    public bool RemoteConfigValueEquals<T>(string key, T requiredValue, bool defaultState)
    {
        if (!configValues.TryGetValue(key, out var value)) return defaultState;
        return requiredValue switch
        {
            string text => value.ToString() == text,
            bool flag => value.BooleanValue == flag,
            _ => throw new NotSupportedException($"Type is not supported {typeof(T).Name}"),
        };
    }

    /// <summary>Reports what the service needs to sort a new player into groups. It replaces what the launch has reported before the login.</summary>
    public async Task SetInitialUserProperties()
    {
        var player = ServerService.User.UserData;
        var created = new DateTimeOffset(DateTime.SpecifyKind(player.Created, DateTimeKind.Utc));
        string stamp = created.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
        Reporting.AppPlatform.SetUserProperty("custom_first_open_a", stamp);
        Reporting.AppPlatform.SetUserProperty("custom_first_open_b", stamp);
        Reporting.AppPlatform.SetUserProperty("custom_random_number", $"{Math.Abs((long)LayoutHash.Of(player.UserMasterId)) % 100}");
        await Wait.RealSeconds(.25f); // the service needs a moment to take them in
    }

    public void LoadSplitTestGroups() => SplitTestGroups =
        [.. configValues.Where(entry => entry.Key.Contains(SplitTestName))
            .Select(entry => entry.Value.ToString()).Where(name => !string.IsNullOrWhiteSpace(name))];

    public void LoadDebugDefaultConfigValues()
    {
        configValues.Clear();
        configValues["currency_pack_variants"] = false;
        configValues[RemoteConfigKeys.PriceModifier] = 0;
        configValues[RemoteConfigKeys.StarterPackVariant] = "a";
        string[] switches =
        [
            RemoteConfigKeys.PriceSegmentation,
            "match3_level_variant",
            RemoteConfigKeys.ShortGoalsEnabled,
            "enable_dynamic_level_difficulty",
            "enable_dynamic_level_default",
        ];
        foreach (string key in switches) configValues[key] = false;
    }

    /// <summary>
    /// Applies the groups that a developer has chosen or, without a choice, those that the player's record names. Stops at the first unknown name.
    /// </summary>
    public void ApplyDevABGroupOverride()
    {
        var user = ServerService.User;
        string? names = user.IsDevUser && Preferences.GetString(CustomGroupKey) is { Length: > 0 } chosen ? chosen : user.DevData.ABGroup;
        if (names.IsNullOrEmpty()) return;
        foreach (var (index, name) in names.Split(',', StringSplitOptions.TrimEntries).Index())
        {
            var group = QVServerSettings.Settings.aBGroupSettings.ABGroups.Find(known => known.Name.Trim().Equals(name, StringComparison.OrdinalIgnoreCase));
            if (group == null) return;
            // The keys are numbered, so that each of several groups keeps its name.
            string splitTest = group.Parameters.Find(NamesSplitTest).Value ?? "test_split_test";
            var numbered = new ABGroup.GroupParameter { Key = $"{SplitTestName}_{index + 1}", Value = splitTest };
            var changed = new ABGroup { Name = group.Name, Parameters = [.. group.Parameters.Where(parameter => !NamesSplitTest(parameter)), numbered] };
            OverrideABGroup(changed, resetConfig: index == 0 && BuildMetadata.IsDebugBuild, saveGroup: false);
        }

        static bool NamesSplitTest(ABGroup.GroupParameter parameter) => parameter.Key?.StartsWith(SplitTestName, StringComparison.Ordinal) == true;
    }

    /// <param name="resetConfig">True to replace all values by the developers' defaults first.</param>
    /// <param name="saveGroup">True to apply the group again at a developer's next start.</param>
    public void OverrideABGroup(ABGroup group, bool resetConfig, bool saveGroup)
    {
        if (resetConfig) LoadDebugDefaultConfigValues();
        foreach (var parameter in group.Parameters)
            if (!parameter.Key.IsNullOrEmpty() && !parameter.Value.IsNullOrEmpty()) configValues[parameter.Key] = parameter.Value;
        CurrentOverrideGroupName = group.Name;
        if (!saveGroup) return;
        Preferences.Set(CustomGroupKey, group.Name);
        Preferences.Save();
    }

    async Task Fetch()
    {
        if (ServerService.User.IsNewUser) await SetInitialUserProperties();
        bool isNew = await Client.EnsureInitialised().Then(Client.FetchAndActivate).Within(LongestWait);
        if (!isNew && (!Client.LastFetchSucceeded || Client.Values.Count == 0)) return;
        foreach (var (key, value) in Client.Values)
        {
            configValues[key] = value;
            if (BuildMetadata.IsDebugBuild) EngineLog.Info($"AB Test Config added from firebase: {key}, {value}");
        }
        ApplyDevABGroupOverride();
        var server = Service.Get<ServerService>();
        Reporting.AppPlatform.SetUserProperty(SplitTestName, configValues.GetValueOrDefault(SplitTestName).ToString());
        Reporting.AppPlatform.SetUserProperty("facebookConnected", server.FacebookLinkedAccountLoggedIn.ToString());
        Reporting.AppPlatform.SetUserProperty("appleConnected", server.AppleLinkedAccountLoggedIn.ToString());
    }
}
