using System.Globalization;
using Lumavale.Outside;

namespace Lumavale.Utilities;

/// <summary>Writes and reads points in time as text, in the same form on every device. What is read counts as UTC.</summary>
public static class TimeUtils
{
    public const string DATE_TIME_FORMAT = "dd'/'MM'/'yyyy HH:mm:ss";

    public static DateTime Now => OutsideWorld.UtcNow;

    public static DateTime NowLocal => Now.ToLocalTime();

    public static string SerialisedNow => SerialiseDateTime(Now);

    public static string SerialisedNowLocal => SerialiseDateTime(NowLocal);

    /// <summary>Writes the digits as they are, whatever zone they belong to.</summary>
    public static string SerialiseDateTime(DateTime dateTime) => dateTime.ToString(DATE_TIME_FORMAT, CultureInfo.InvariantCulture);

    public static bool TryParseDateTime(string? dateTime, out DateTime value) => DateTime.TryParseExact(
        dateTime, DATE_TIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out value);

    /// <summary>Reads any usual form, such as 2030-01-01; without a zone it is UTC. Null when the text can't be read.</summary>
    public static DateTime? ParseUtc(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : null;

    /// <summary>Null for a number that is no date.</summary>
    public static DateTime? FromUnixSeconds(long seconds) =>
        seconds >= ToUnixSeconds(DateTime.MinValue) && seconds <= ToUnixSeconds(DateTime.MaxValue)
            ? DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime
            : null;

    public static long ToUnixSeconds(DateTime utc) => new DateTimeOffset(utc.Ticks, TimeSpan.Zero).ToUnixTimeSeconds();

    /// <summary><see cref="DateTime.MinValue"/> when the text can't be read.</summary>
    public static DateTime ParseDateTime(string? dateTime) => TryParseDateTime(dateTime, out var value) ? value : default;
}
