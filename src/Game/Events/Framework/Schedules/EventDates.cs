using System.Globalization;

namespace Lumavale.Events;

/// <summary>Dates as the events' records hold them: every digit, and UTC unless the text says otherwise.</summary>
public static class EventDates
{
    public static string Write(DateTime date) => date.ToString("O", CultureInfo.InvariantCulture);

    /// <summary>The earliest date there is for a text that is none.</summary>
    public static DateTime Read(string? text) => TimeUtils.ParseUtc(text) ?? DateTime.MinValue;

    /// <summary>For those that somebody has written. The year comes first: of 7.8. nobody can tell whether it is in July.</summary>
    public static DateTime Parse(string text) => text.IndexOf('-') == 4 && TimeUtils.ParseUtc(text) is { } date ? date : throw new FormatException($"\"{text}\" is no date, as 2030-12-31 is one");
}
