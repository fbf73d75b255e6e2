namespace Lumavale.Debugging;

/// <summary>
/// Puts a public member into the debug console. A property is a value, which can be edited if it has a public setter; a method without
/// parameters is a button, and may return a task.
/// </summary>
/// <param name="help">Stands below the name, and is searched with it.</param>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class ListedAttribute(string category, string help = "") : Attribute
{
    public string Category => category;

    public string Help => help;

    /// <summary>None: the member's name, cut into words.</summary>
    public string? DisplayName { get; init; }

    /// <summary>The console enters no number beyond these.</summary>
    public double Min { get; init; } = int.MinValue;

    /// <inheritdoc cref="Min"/>
    public double Max { get; init; } = int.MaxValue;

    /// <summary>Of the buttons beside a number.</summary>
    public double Step { get; init; } = 1;

    /// <summary>What the button does is to be watched in the game.</summary>
    public bool ClosesConsole { get; init; }

    /// <summary>It can't be undone: the button must be pressed twice.</summary>
    public bool AsksFirst { get; init; }
}
