using Lumavale.Outside.PlayFab;

namespace Lumavale.LevelFlow;

/// <summary>Applies all rules on the device, but keeps the record with the backend, as one object of the device's player.</summary>
[NotPatchable]
public sealed class PlayFabMatch3API(PlayFabClient client) : OfflineMatch3API
{
    const string Match3ObjectName = "Match3Data";

    bool loggedIn;

    public override async Task LoadMatch3Data()
    {
        var login = await client.LoginWithCustomID(Device.UniqueId, createAccount: true);
        if (login.Error != null) throw new InvalidOperationException($"Failed to login: {login.Error}");
        var loaded = await client.GetObjects();
        if (loaded.Result == null) throw new InvalidOperationException($"Failed to load objects: {loaded.Error}");
        storedPlayerData = loaded.Result.Objects.GetValueOrDefault(Match3ObjectName)?.DataObject is { } stored ? FromJson(stored.ToJsonString()) : new();
        // Set only now, because a record that was never loaded must not be saved over the stored one.
        loggedIn = true;
    }

    public override async Task SaveMatch3Data()
    {
        if (!loggedIn) throw new InvalidOperationException("Cannot save data, not logged in to PlayFab!");
        var saved = await client.SetObjects(new Dictionary<string, string> { [Match3ObjectName] = ToJson(storedPlayerData!) });
        if (saved.Error != null) throw new InvalidOperationException($"Failed to save objects: {saved.Error}");
    }
}
