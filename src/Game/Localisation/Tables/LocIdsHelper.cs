namespace Lumavale.Localisation;

/// <summary>The index of the built-in table. It is used until other tables are loaded.</summary>
public static class LocIdsHelper
{
    static Dictionary<int, int>? rows;

    /// <summary>The row of each text, by the hash of its id. Hash 0, the empty text, is row 0.</summary>
    public static Dictionary<int, int> Loc_Strings_Get
    {
        get
        {
            if (rows != null) return rows;
            rows = new Dictionary<int, int> { [0] = 0 };
            if (Assets.Has<StringTable>(LocManager.LocDocs[0])) LocIDsToRowIDsInterpreter.Fill(rows, Assets.Load<StringTable>(LocManager.LocDocs[0]));
            return rows;
        }
    }

    public static IReadOnlyDictionary<string, int> CSVNameToRowsDictionaryIndex { get; } = new Dictionary<string, int> { ["Loc_Strings"] = 0 };

    public static IReadOnlyList<Dictionary<int, int>> HashToRowsDictionaryReferences => [Loc_Strings_Get];

    [BeforeFirstScene]
    static void Reset() => rows = null;
}
