namespace Lumavale.Outside.Embedded;

/// <summary>
/// A timed event's saved data. It comes with each of the event's claims and is stored together with the reward. The answer holds only the members that the
/// function has set: the game writes them over its own record, which may have changed meanwhile.
/// </summary>
sealed class EventRecord : Fields
{
    const string KeyPrefix = "RealtimeEvent_";

    readonly FunctionCall call;
    readonly string key;
    readonly JsonObject changedMembers = [];

    /// <param name="keyArgument">The argument that holds the record's key.</param>
    /// <param name="updateKey">The record's key in the answer; null when it is the same.</param>
    public EventRecord(FunctionCall call, string keyArgument = "DataKey", string? updateKey = null)
        : base(Parse(call.Arguments.Text("PlrData"), "PlrData").Json)
    {
        this.call = call;
        key = call.Arguments.Name(keyArgument);
        if (!key.StartsWith(KeyPrefix, StringComparison.Ordinal)) throw new Refusal($"{keyArgument} must begin with {KeyPrefix}");
        call.Updates[updateKey ?? key] = changedMembers;
    }

    public void Set(string name, JsonNode value) => (Json[name], changedMembers[name]) = (value, value.DeepClone());

    /// <summary>Marks this step as paid in this run of the event; true if it wasn't paid before.</summary>
    /// <param name="round">Distinguishes steps that can be paid several times in one run.</param>
    public bool FirstTime(int step, string round = "") => call.Player.FirstTime(key, $"{Number("StartedEvents")} {Text("EventStartDateReal")} {round}", step);

    public void Store() => DataOperations.Store(call.Player.Stored.Data, key, Json.ToJsonString());
}
