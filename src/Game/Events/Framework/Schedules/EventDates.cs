using System.Globalization;

namespace Lumavale.Events;

/// <summary>Writes and reads dates as the events' records hold them: exact to the tick, and in UTC unless the text says otherwise.</summary>
public static class EventDates
{
    public static string Write(DateTime date) => date.ToString("O", CultureInfo.InvariantCulture);

    /// <summary><see cref="DateTime.MinValue"/> when the text is no date.</summary>
    public static DateTime Read(string? text) => TimeUtils.ParseUtc(text) ?? DateTime.MinValue;

    /// <summary>Throws when the text is no date.</summary>
    public static DateTime Parse(string text) => TimeUtils.ParseUtc(text) ?? throw new FormatException($"\"{text}\" is no date");
}
