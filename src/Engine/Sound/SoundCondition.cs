namespace Lumavale.Engine;

/// <summary>
/// Decides when something sounds: "GameState=Hub|Loading LTEState=PartyQuest" wants GameState to be Hub or Loading, and LTEState to be PartyQuest. A
/// parameter without labels is compared with whole numbers: "Left=0|1". An empty condition always holds.
/// </summary>
public readonly struct SoundCondition
{
    readonly (string Parameter, string[] Labels)[]? wantedLabels;

    SoundCondition((string, string[])[] wantedLabels) => this.wantedLabels = wantedLabels;

    public static SoundCondition Parse(string text) => new([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part =>
        part.Split('=') is [var parameter, var labels]
            ? (parameter, labels.Split('|'))
            : throw new FormatException($"\"{part}\" is no condition such as GameState=Hub"))]);

    /// <summary>Looks up the names among the parameters of a sound.</summary>
    internal Test Bind(SoundParameter[] parameters) => new([.. (wantedLabels ?? []).Select(part =>
    {
        int index = Array.FindIndex(parameters, p => p.Name == part.Parameter);
        if (index < 0) throw new FormatException($"There is no parameter \"{part.Parameter}\"");
        ulong values = 0;
        foreach (string label in part.Labels)
        {
            int value = parameters[index].ValueOf(label);
            if (value < 0 && !int.TryParse(label, out value)) throw new FormatException($"{part.Parameter} has no label \"{label}\"");
            values |= 1UL << value;
        }
        return (index, values);
    })]);

    /// <param name="Wanted">Indexes of parameters, each with a bit for every value that is wanted.</param>
    internal readonly record struct Test((int Parameter, ulong Values)[] Wanted)
    {
        public bool Holds(ParameterValue[] values)
        {
            foreach (var (parameter, wanted) in Wanted)
                if (((wanted >> (int)values[parameter].Value) & 1) == 0) return false;
            return true;
        }
    }
}
