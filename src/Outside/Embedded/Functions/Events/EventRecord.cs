namespace Lumavale.Outside.Embedded;

/// <summary>
/// A timed event's saved data, which comes with each of its claims and is stored with the grant. The answer holds only the members that the function
/// has set, because the game writes them over a record in which more may have happened meanwhile.
/// </summary>
sealed class EventRecord : Fields
{
    const string KeyPrefix = "RealtimeEvent_";

    readonly FunctionCall call;
    readonly string key;
    readonly JsonObject told = [];

    /// <param name="keyArgument">The argument that says where it is stored.</param>
    /// <param name="updateKey">Where the game expects it in the answer, if not under the record's own key.</param>
    public EventRecord(FunctionCall call, string keyArgument = "DataKey", string? updateKey = null) : base(Parse(call.Arguments.Text("PlrData"), "PlrData").Json)
    {
        (this.call, key) = (call, call.Arguments.Name(keyArgument));
        if (!key.StartsWith(KeyPrefix, StringComparison.Ordinal)) throw new Refusal($"{keyArgument} must begin with {KeyPrefix}");
        call.Updates[updateKey ?? key] = told;
    }

    public void Set(string name, JsonNode value) => (Json[name], told[name]) = (value, value.DeepClone());

    /// <summary>True, and noted, if this step has not been paid yet in this run of the event.</summary>
    /// <param name="round">Tells apart what can be won several times in one run.</param>
    public bool FirstTime(int step, string round = "") => call.Player.FirstTime(key, $"{Number("StartedEvents")} {Text("EventStartDateReal")} {round}", step);

    public void Store() => DataOperations.Store(call.Player.Stored.Data, key, Json.ToJsonString());
}
