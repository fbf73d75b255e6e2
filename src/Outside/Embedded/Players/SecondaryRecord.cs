namespace Lumavale.Outside.Embedded;

/// <summary>The part of the player's difficulty record that functions read or write.</summary>
public sealed class SecondaryRecord(JsonObject json) : Fields(json)
{
    public const string Key = "SecondaryCoreData";

    internal const string Defaults = """{ "DAW": {}, "LLT": -1, "FCL": -1, "LSS": "", "LSU": "", "D": 0, "LML": false, "LMT": 0, "DB": 0, "DM": false }""";

    /// <inheritdoc cref="CoreRecord.SavedByGame"/>
    internal static readonly string[] SavedByGame = ["DAW", "LLT", "LSS", "LSU", "D", "LML", "LMT", "DB", "DM"];

    public int FirstContinueLevel { get => Number("FCL"); set => Json["FCL"] = value; }
    public int DifficultyStep { get => Number("D"); set => Json["D"] = value; }
    public bool LastMatchWasLoss { get => Flag("LML"); set => Json["LML"] = value; }
    public int EasedLevelsLeft { get => Number("DB"); set => Json["DB"] = value; }
    public bool EasementGivesMoves { get => Flag("DM"); set => Json["DM"] = value; }
}
