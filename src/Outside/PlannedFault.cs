using System.Globalization;

namespace Lumavale.Outside;

/// <summary>A fault for the next calls whose names contain <paramref name="On"/>. As text: "Outage", "LostAfter:CompleteLevel", "Late:Backend:always".</summary>
public sealed record PlannedFault(Fault Fault, string On = "", int Times = 1)
{
    /// <summary>As <see cref="Times"/>: each of these calls fails.</summary>
    public const int Always = int.MaxValue;

    public static PlannedFault Parse(string text)
    {
        string[] parts = text.Split(':');
        if (parts.Length > 3 || !Enum.TryParse(parts[0], ignoreCase: true, out Fault fault) || !Enum.IsDefined(fault))
            throw new FormatException($"A fault is KIND[:CALL[:TIMES]], its kind one of {string.Join(", ", Enum.GetNames<Fault>())}");
        int times = 1;
        if (parts is [_, _, "always"]) times = Always;
        else if (parts is [_, _, var count] && (!int.TryParse(count, CultureInfo.InvariantCulture, out times) || times < 1))
            throw new FormatException($"\"{count}\" is neither a number of times nor \"always\"");
        return new PlannedFault(fault, parts.ElementAtOrDefault(1) ?? "", times);
    }
}
