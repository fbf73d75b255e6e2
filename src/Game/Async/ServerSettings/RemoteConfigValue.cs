using System.Globalization;

namespace Lumavale.Async;

/// <summary>A value of the remote configuration, read as a text, a whole number and a flag.</summary>
public readonly record struct RemoteConfigValue(string? StringValue, long LongValue, bool BooleanValue)
{
    /// <summary>Reads the text: "true" in any case is true, a text that is no whole number is 0.</summary>
    public RemoteConfigValue(string? text) : this(
        text, long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0,
        string.Equals(text?.Trim(), "true", StringComparison.OrdinalIgnoreCase))
    { }

    public static implicit operator RemoteConfigValue(string? text) => new(text);

    public static implicit operator RemoteConfigValue(bool value) => new(value ? "true" : "false");

    public static implicit operator RemoteConfigValue(int value) => new(value.ToString(CultureInfo.InvariantCulture));

    public override string ToString() => StringValue ?? "";
}
