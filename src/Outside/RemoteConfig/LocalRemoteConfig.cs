using System.Text.Json;

namespace Lumavale.Outside.RemoteConfig;

/// <summary>
/// Answers from <c>content/remote-config/values.xml</c>. Each installation draws its number for the split test once, and stores the values that it has
/// activated.
/// </summary>
public sealed class LocalRemoteConfig : IRemoteConfigClient
{
    const string LotKey = "RemoteConfig.Lot", ValuesKey = "RemoteConfig.Values";

    readonly Dictionary<string, string> defaults = [];
    Dictionary<string, string>? fetched;
    DateTime fetchedAt;

    public IReadOnlyDictionary<string, string> Values { get; private set; } = new Dictionary<string, string>();

    public bool LastFetchSucceeded { get; private set; }

    public async Task EnsureInitialised()
    {
        if (!await OutsideWorld.Reach("RemoteConfig.Initialise")) throw new IOException("The remote configuration can't be reached");
        try { Values = JsonSerializer.Deserialize<Dictionary<string, string>>(Preferences.GetString(ValuesKey, "{}")) ?? []; }
        catch (JsonException) { Preferences.Delete(ValuesKey); }
    }

    public void SetDefault(string key, string value) => defaults[key] = value;

    public (string Text, ValueSource Source) GetValue(string key) =>
        Values.TryGetValue(key, out string? text) ? (text, ValueSource.RemoteValue)
        : defaults.TryGetValue(key, out text) ? (text, ValueSource.DefaultValue)
        : ("", ValueSource.StaticValue);

    public async Task Fetch(TimeSpan cacheExpiration)
    {
        // The clock may have been set back since.
        if (fetched != null && (OutsideWorld.UtcNow - fetchedAt).Duration() < cacheExpiration) return;
        LastFetchSucceeded = await OutsideWorld.Reach("RemoteConfig.Fetch");
        if (!LastFetchSucceeded) return;
        if (!Preferences.Has(LotKey)) Preferences.Set(LotKey, new Random(OutsideWorld.Seed).Next());
        fetched = Assets.Load<RemoteValues>("remote-config/values").For(Preferences.GetInt(LotKey));
        fetchedAt = OutsideWorld.UtcNow;
    }

    public Task<bool> Activate()
    {
        if (fetched == null) return Task.FromResult(false);
        Values = fetched;
        string before = Preferences.GetString(ValuesKey);
        string now = JsonSerializer.Serialize(Values);
        Preferences.Set(ValuesKey, now);
        return Task.FromResult(now != before);
    }

    public async Task<bool> FetchAndActivate()
    {
        await Fetch(TimeSpan.Zero);
        return LastFetchSucceeded && await Activate();
    }
}
