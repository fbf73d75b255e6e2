/*
 * Hands out the entries of SpawnList in order, with currentSpawnCount as the index of the next
 * entry to look at. Scripted_SpawnerArchetype asks HasAvailableSpawn first, which changes nothing,
 * and then GetNextSpawn, which moves the index on. Progress is neither hashed nor written, so a
 * spawner made from a file begins at the first entry.
 */
namespace Lumavale.Match3;

/// <summary>Makes a fixed list of tiles, once. Null entries are skipped.</summary>
public sealed class Scripted_Spawner : Spawner
{
    int currentSpawnCount;
    uint lastSpawnTick;
    TileFactory? lastSpawn;

    /// <summary>True when all tiles that are made in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    public TileFactory?[] SpawnList { get; set; } = [];

    public override int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = base.SettingsHash * 31 + LayoutHash.Of(SpawnMatchingOnSameTick);
                // Null entries don't count, as they don't in play: [A, null, B] and [A, B] hash
                // alike.
                foreach (var factory in SpawnList)
                    if (factory != null) hash = hash * 31 + LayoutHash.Of(factory.Name);
                return hash;
            }
        }
    }

    /// <summary>
    /// The repeat is checked first because the last entry may still be repeated in its tick when
    /// the index has reached the end.
    /// </summary>
    public bool HasAvailableSpawn(BoardState board) => RepeatsSpawn(board) || Array.FindIndex(SpawnList, currentSpawnCount, factory => factory != null) >= 0;

    public TileFactory? GetNextSpawn(BoardState board)
    {
        // With matching on, [A, null, B] gives A for each call in tick 5, B in tick 6 and, with
        // the index then at 3, null in tick 7.
        if (RepeatsSpawn(board)) return lastSpawn;
        do
        {
            if (currentSpawnCount >= SpawnList.Length) return null;
            lastSpawn = SpawnList[currentSpawnCount];
            currentSpawnCount++;
        }
        while (lastSpawn == null);
        lastSpawnTick = board.TickCount;
        return lastSpawn;
    }

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteBool(stream, SpawnMatchingOnSameTick);
        MemoryStreamHelper.WriteInt32(stream, SpawnList.Length);
        // Nulls are written too, so that the number of references agrees with the length that
        // DeserializeBinary reads first.
        foreach (var factory in SpawnList) data.WriteNullableReference(stream, factory);
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        base.DeserializeBinary(stream, data);
        SpawnMatchingOnSameTick = MemoryStreamHelper.ReadBool(stream);
        SpawnList = MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadInt32(stream), () => data.ReadNullableReference<TileFactory>(stream));
    }

    bool RepeatsSpawn(BoardState board) => SpawnMatchingOnSameTick && lastSpawn != null && lastSpawnTick == board.TickCount;
}
