using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>The secondary record in use. It stores nothing of its own.</summary>
public sealed class UserSecondaryCoreData : SecondaryCoreData
{
    [JsonIgnore]
    public Dictionary<int, int> CurrentDailyAdWatches => DailyAdWatches;

    [JsonIgnore]
    public long CurrentLastLoginTick { get => LastLoginTick; set => LastLoginTick = value; }
}
