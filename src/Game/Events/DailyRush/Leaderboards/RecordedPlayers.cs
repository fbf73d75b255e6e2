namespace Lumavale.Events;

/// <summary>
/// What players have scored on each of 28 days, the strongest first; <c>tools/recorded-players.mjs</c> invents them. The bytes, little-endian: how many
/// players (4); for each, how many days (1); for each of those, in their order, the day (1) and its points (2).
/// </summary>
public sealed class RecordedPlayers : Asset
{
    public readonly record struct Day(byte dayID, ushort pointsGained);

    public required string Base64 { get; set; }

    public Day[][] PlayerPointsPerDay => field ??= Parse();

    Day[][] Parse()
    {
        using var bytes = new BinaryReader(new MemoryStream(Convert.FromBase64String(Base64)));
        return Read(bytes.ReadInt32(), () => Read(bytes.ReadByte(), () => new Day(bytes.ReadByte(), bytes.ReadUInt16())));

        static T[] Read<T>(int count, Func<T> next) => [.. Enumerable.Range(0, count).Select(_ => next())];
    }
}
