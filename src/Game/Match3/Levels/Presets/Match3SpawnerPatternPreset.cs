namespace Lumavale.Match3;

/// <summary>A named list of steps for pattern spawners.</summary>
public sealed class Match3SpawnerPatternPreset : Asset, IMatch3BinarySerializable
{
    public string PresetName { get; set; } = "";

    public List<SpawnerPatternItem> PatternItems { get; set; } = [];

    public int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = LayoutHash.Of(nameof(Match3SpawnerPatternPreset)) * 31 + PatternItems.Count;
                foreach (var item in PatternItems)
                {
                    hash = hash * 31 + item.SpawnCount;
                    if (item.Preset != null) hash = hash * 31 + item.Preset.SettingsHash;
                    hash = hash * 31 + LayoutHash.Of(item.SpawnFactory?.Name);
                }
                return hash;
            }
        }
    }

    public void Serialize(BinarySerializeData data, Stream stream)
    {
        MemoryStreamHelper.WriteByteSafe(stream, PatternItems.Count);
        foreach (var item in PatternItems)
        {
            MemoryStreamHelper.WriteInt32(stream, item.SpawnCount);
            data.WriteReference(stream, item.SpawnFactory
                ?? throw new InvalidOperationException($"A step of the pattern {PresetName} has no factory and can't be written"));
            data.WriteNullableObjectCopy(stream, item.Preset);
        }
    }

    /// <summary>A file does not hold <c>AllGoalRequired</c> and <c>GoalRequired</c>; they keep their defaults.</summary>
    public void LoadFromMemoryStream(BinarySerializeData data, Stream stream)
    {
        PatternItems = [.. MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadByteSafe(stream), () => new SpawnerPatternItem
        {
            SpawnCount = MemoryStreamHelper.ReadInt32(stream),
            SpawnFactory = data.ReadAssetReference<TileFactory>(stream),
            Preset = data.ReadAssetNullableCopy<Match3ObstaclePreset>(stream),
        })];
    }
}
