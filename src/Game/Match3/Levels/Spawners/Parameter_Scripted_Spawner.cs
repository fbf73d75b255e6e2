using System.Text;

namespace Lumavale.Match3;

/// <summary>Makes a list of tiles with parameters, once or again and again. Entries without a factory are skipped.</summary>
public sealed class Parameter_Scripted_Spawner : Spawner
{
    int currentSpawnCount;
    uint lastSpawnTick;
    PropertyConfig? lastSpawn;

    /// <summary>True when all tiles that are made in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    public bool SpawnInfinite { get; set; }

    public PropertyConfig[] PropertyConfigurations { get; set; } = [];

    public override int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = (base.SettingsHash * 31 + LayoutHash.Of(SpawnMatchingOnSameTick)) * 31 + LayoutHash.Of(SpawnInfinite);
                if (PropertyConfigurations.Length > 0) hash = hash * 31 + PropertyConfigurations.Length;
                foreach (var (preset, factory) in PropertyConfigurations)
                {
                    if (preset != null) hash = hash * 31 + preset.SettingsHash;
                    if (factory != null) hash = hash * 31 + LayoutHash.Of(factory.Name);
                }
                return hash;
            }
        }
    }

    public bool HasAvailableSpawn(BoardState board) => RepeatsSpawn(board) || FindNextSpawn() >= 0;

    public PropertyConfig? GetNextSpawn(BoardState board)
    {
        if (RepeatsSpawn(board)) return lastSpawn;
        int next = FindNextSpawn();
        if (next < 0) return null;
        currentSpawnCount = next + 1;
        lastSpawnTick = board.TickCount;
        lastSpawn = PropertyConfigurations[next % PropertyConfigurations.Length];
        return lastSpawn;
    }

    public override string? ValidateSpawner()
    {
        if (PropertyConfigurations.Length == 0) return "Missing property configurations for parameter scripted spawner!";
        var faults = new StringBuilder();
        for (int i = 0; i < PropertyConfigurations.Length; i++) faults.Append(FindFault(PropertyConfigurations[i], i));
        return faults.Length == 0 ? null : faults.ToString();
    }

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteBool(stream, SpawnMatchingOnSameTick);
        MemoryStreamHelper.WriteBool(stream, SpawnInfinite);
        MemoryStreamHelper.WriteByteSafe(stream, PropertyConfigurations.Length);
        foreach (var (preset, factory) in PropertyConfigurations)
        {
            data.WriteNullableReference(stream, factory);
            data.WriteNullableObjectCopy(stream, preset);
        }
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        base.DeserializeBinary(stream, data);
        SpawnMatchingOnSameTick = MemoryStreamHelper.ReadBool(stream);
        SpawnInfinite = MemoryStreamHelper.ReadBool(stream);
        PropertyConfigurations = MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadByteSafe(stream), () =>
        {
            var factory = data.ReadNullableReference<TileFactory>(stream);
            return new PropertyConfig(data.ReadAssetNullableCopy<Match3ObstaclePreset>(stream), factory);
        });
    }

    // The number of the next spawn whose entry has a factory, or -1. Looks at each entry only once.
    int FindNextSpawn()
    {
        int count = PropertyConfigurations.Length;
        for (int next = currentSpawnCount; next < (SpawnInfinite ? currentSpawnCount + count : count); next++)
            if (PropertyConfigurations[next % count].Factory != null) return next;
        return -1;
    }

    string? FindFault(PropertyConfig configuration, int index) => configuration switch
    {
        { Factory: null } => $"Factory is null on {Name} index {index}\n",
        { Preset: { } preset, Factory: { } factory } =>
            preset.RelatedFactory != factory ? $"Preset is using invalid factory {Name} index {index}\n"
            : preset.ParameterValues.Count != factory.Parameters.Length ? $"Preset has invalid number of parameters {Name} index {index}\n"
            : factory.ValidateParameters("", preset),
        _ => null,
    };

    bool RepeatsSpawn(BoardState board) => SpawnMatchingOnSameTick && lastSpawn != null && lastSpawnTick == board.TickCount;
}
