namespace Lumavale.Engine;

/// <summary>When something sounds: "GameState=Hub|Loading LTEState=PartyQuest" wants one of the first two labels and the third. Empty is always.</summary>
public readonly struct SoundCondition
{
    readonly (string Parameter, string[] Labels)[]? wanted;

    SoundCondition((string, string[])[] wanted) => this.wanted = wanted;

    public static SoundCondition Parse(string text) => new([.. string.Join('=', text.Split('=', StringSplitOptions.TrimEntries)).Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(part => part.Split('=', 2)).Select(halves => (halves[0], halves[^1].Split('|')))]);

    /// <summary>Looks up the names among the parameters of a sound. What nobody is called never holds.</summary>
    internal Test Bind(SoundParameter[] parameters, Action<string> tell) => new([.. (wanted ?? []).Select(part =>
    {
        int index = Spelling.Find(part.Parameter, [.. parameters.Select(p => p.Name)], $"There is no parameter \"{part.Parameter}\"", tell);
        ulong values = 0;
        foreach (var label in index < 0 ? [] : part.Labels)
        {
            string[] labels = parameters[index].Labels;
            if (labels is [] && int.TryParse(label, out int value) || (value = Spelling.Find(label, labels, $"{parameters[index].Name} has no label \"{label}\"", tell)) >= 0) values |= 1UL << value;
        }
        return (index, values);
    })]);

    internal readonly record struct Test((int Parameter, ulong Values)[] Wanted)
    {
        public bool Holds(ParameterValue[] values)
        {
            foreach (var (parameter, wanted) in Wanted)
                if (wanted == 0 || (wanted >> (int)values[parameter].Value & 1) == 0) return false;
            return true;
        }
    }
}
