namespace Lumavale.Match3;

/// <summary>A fixed number of pieces out of a few colours.</summary>
public sealed class ColourLimited_Spawner : Spawner
{
    int totalSpawned;

    public int SpawnCount { get; set; }

    public TileColour[] AvailableColours { get; set; } = [];

    public override int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = base.SettingsHash * 31 + SpawnCount;
                foreach (var colour in AvailableColours) hash = hash * 31 + (int)colour;
                return hash;
            }
        }
    }

    public bool CanSpawn() => totalSpawned < SpawnCount && AvailableColours.Length > 0;

    public TileColour GetNextSpawnColour(BoardState board)
    {
        if (totalSpawned >= SpawnCount) throw new InvalidOperationException("This spawner has no more tiles to spawn");
        totalSpawned++;
        return AvailableColours[board.Random.NextInt(AvailableColours.Length)];
    }

    /// <summary>Exchanges colours; those that are not in the map stay.</summary>
    public void ConvertColours(IReadOnlyDictionary<TileColour, TileColour> map) =>
        AvailableColours = Array.ConvertAll(AvailableColours, colour => map.GetValueOrDefault(colour, colour));

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteInt32(stream, SpawnCount);
        MemoryStreamHelper.WriteByteSafe(stream, AvailableColours.Length);
        foreach (var colour in AvailableColours) MemoryStreamHelper.WriteByteSafe(stream, (int)colour);
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        base.DeserializeBinary(stream, data);
        SpawnCount = MemoryStreamHelper.ReadInt32(stream);
        AvailableColours = MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadByteSafe(stream), () => MemoryStreamHelper.ReadEnum<TileColour>(stream));
    }
}
