using System.Globalization;

namespace Lumavale.Events;

/// <summary>Dates as the events' records hold them: every digit, and UTC unless the text says otherwise.</summary>
public static class EventDates
{
    public static string Write(DateTime date) => date.ToString("O", CultureInfo.InvariantCulture);

    /// <summary>The earliest date there is for a text that is none.</summary>
    public static DateTime Read(string? text) => TimeUtils.ParseUtc(text) ?? DateTime.MinValue;

    /// <summary>Fails for a text that is no date.</summary>
    public static DateTime Parse(string text) => TimeUtils.ParseUtc(text) ?? throw new FormatException($"\"{text}\" is no date");
}
