using System.Text.Json;

namespace Lumavale.Outside.RemoteConfig;

/// <summary>Answers from <c>content/remote-config/values.xml</c>. Each installation draws its lot for the split test once, and keeps what it has fetched.</summary>
public sealed class LocalRemoteConfig : IRemoteConfigClient
{
    const string LotKey = "RemoteConfig.Lot", ValuesKey = "RemoteConfig.Values";

    public IReadOnlyDictionary<string, string> Values { get; private set; } = new Dictionary<string, string>();

    public bool LastFetchSucceeded { get; private set; }

    public async Task EnsureInitialised()
    {
        if (!await OutsideWorld.Reach("RemoteConfig.Initialise")) throw new IOException("The remote configuration can't be reached");
        try { Values = JsonSerializer.Deserialize<Dictionary<string, string>>(Preferences.GetString(ValuesKey, "{}")) ?? []; }
        catch (JsonException) { Preferences.Delete(ValuesKey); }
    }

    public async Task<bool> FetchAndActivate()
    {
        if (!(LastFetchSucceeded = await OutsideWorld.Reach("RemoteConfig.Fetch"))) return false;
        if (!Preferences.Has(LotKey)) Preferences.Set(LotKey, new Random(OutsideWorld.Seed).Next());
        Values = Assets.Load<RemoteValues>("remote-config/values").For(Preferences.GetInt(LotKey));
        string before = Preferences.GetString(ValuesKey), now = JsonSerializer.Serialize(Values);
        Preferences.Set(ValuesKey, now);
        return now != before;
    }
}
