namespace Lumavale.Engine;

/// <summary>A text names something that isn't there. Who reads what an author wrote takes the name that was probably meant (<see cref="Spelling"/>).</summary>
/// <param name="wrong">As it stands in the text.</param>
/// <param name="known">All that could stand there.</param>
public sealed class UnknownNameException(string problem, string wrong, IEnumerable<string> known) : FormatException(problem)
{
    public string Wrong => wrong;

    /// <summary>None where no name is near, or several are.</summary>
    public string? Meant { get => field ?? Spelling.FindMeant(wrong, known); init; }
}
