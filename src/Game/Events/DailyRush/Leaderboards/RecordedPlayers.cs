namespace Lumavale.Events;

/// <summary>
/// Points that players scored on each of 28 days, the strongest player first; <c>tools/recorded-players.mjs</c> invents them. The bytes, little-endian:
/// number of players (4 bytes); for each player, number of days (1); for each of these days, in order, its index (1) and its points (2).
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
