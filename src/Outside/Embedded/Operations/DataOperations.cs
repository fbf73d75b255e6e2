using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Objects and texts that the game saves under keys.</summary>
static class DataOperations
{
    const int MostKeys = 200, LongestKey = 200;

    /// <summary>The player's texts under these keys; all of them when there are no keys.</summary>
    public static Dictionary<string, UserDataRecord> DataOf(Player player, List<string> keys) =>
        player.Data.Where(entry => keys.Count == 0 || keys.Contains(entry.Key))
            .ToDictionary(entry => entry.Key, entry => new UserDataRecord { Value = entry.Value });

    public static void Store<T>(Dictionary<string, T> entries, string key, T value)
    {
        entries[key] = value; // a refusal undoes it
        if (entries.Count > MostKeys || key.Length > LongestKey) throw new Refusal($"A player has at most {MostKeys} keys of {LongestKey} characters");
    }

    [Operation]
    static JsonNode? GetUserData(Request request) =>
        PlayFabJson.Write(new GetUserDataResult { Data = DataOf(request.Player.Stored, request.Body.Names("Keys")) });

    /// <summary>Takes JSON objects only: anything else would make each later start of the game fail.</summary>
    [Operation]
    static void UpdateUserData(Request request)
    {
        var data = request.Body.Object("Data");
        foreach (var (key, _) in data.Json)
        {
            Fields.Parse(data.Text(key), "A value of Data");
            Store(request.Player.Stored.Data, key, data.Text(key));
        }
    }

    [Operation("Object")]
    static JsonNode? GetObjects(Request request) => PlayFabJson.Write(new GetObjectsResult
    {
        Objects = request.Player.Stored.Objects.ToDictionary(entry => entry.Key, entry => new GetObjectsResult.StoredObject(entry.Key, entry.Value)),
    });

    [Operation("Object")]
    static void SetObjects(Request request)
    {
        foreach (var entry in request.Body.Objects("Objects"))
        {
            string name = entry.Name("ObjectName");
            var value = Fields.ParseValue(entry.Text("EscapedDataObject"), name);
            Store(request.Player.Stored.Objects, name, name switch
            {
                CoreRecord.Key => SavedRecords.Save(
                    name, new CoreRecord(SavedRecords.Complete(name, value, CoreRecord.Defaults)).KeepProgressOf(request.Player.Core),
                    request.Player.Core.Json, CoreRecord.Defaults, CoreRecord.SavedByGame),
                SecondaryRecord.Key => SavedRecords.Save(name, value, request.Player.Secondary.Json, SecondaryRecord.Defaults, SecondaryRecord.SavedByGame),
                _ => value,
            });
        }
    }
}
