using System.Globalization;

namespace Lumavale.Match3;

/// <summary>An authored target of a goal.</summary>
public interface ITargetInterface
{
    /// <summary>An id that all targets for the same kind share.</summary>
    string TargetIdentifier { get; }

    string TargetName { get; }

    int RequiredCount { get; }

    /// <summary>Splits an authored target, which is written as the name of what is wanted, a blank and the number.</summary>
    internal static (string Name, int Count) Split(string text)
    {
        int blank = text.LastIndexOf(' ');
        return blank > 0 && int.TryParse(text.AsSpan(blank), CultureInfo.InvariantCulture, out int count)
            ? (text[..blank].Trim(), count)
            : throw new FormatException($"\"{text}\" is no name with a number");
    }
}
