namespace Lumavale.Debugging;

/// <summary>
/// Puts a public member into the debug console. A property is a value, which can be edited if it has a public setter; a method without
/// parameters is a button, and may return a task.
/// </summary>
/// <param name="help">A text below the name, which the search also finds.</param>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class ListedAttribute(string category, string help = "") : Attribute
{
    public string Category => category;

    public string Help => help;

    /// <summary>Null for the member's name, cut into words.</summary>
    public string? DisplayName { get; init; }

    /// <summary>The smallest and the largest number that can be entered.</summary>
    public double Min { get; init; } = int.MinValue;

    /// <inheritdoc cref="Min"/>
    public double Max { get; init; } = int.MaxValue;

    /// <summary>How much the buttons beside a number change it.</summary>
    public double Step { get; init; } = 1;

    /// <summary>True to close the console, so that the button's effect can be seen in the game.</summary>
    public bool ClosesConsole { get; init; }

    /// <summary>True when the button must be pressed twice, because it can't be undone.</summary>
    public bool AsksFirst { get; init; }
}
