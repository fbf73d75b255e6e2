namespace Lumavale.Match3;

/// <summary>
/// Where a level lets new tiles in, and how far that has come on one board. What it gives is decided by its kind,
/// <see cref="SpawnerArchetype"/>. Each board owns its copies.
/// </summary>
public class Spawner : Asset
{
    BaseSpawnerArchetype? spawnerArchetype;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public BaseSpawnerArchetype SpawnerArchetype
    {
        get => spawnerArchetype
            ?? throw new InvalidOperationException($"Spawner archetype has not been set on spawner ({this})");
        set => spawnerArchetype = value;
    }

    /// <summary>The positions that this spawner fills. Their offset leads from the level to the board.</summary>
    public BoardRegion EntryRegions { get; set; } = new();

    /// <summary>Higher ones are asked first.</summary>
    public int Priority { get; set; }

    public virtual int SettingsHash => throw new NotImplementedException();

    /// <summary>A copy that goes on from here; what never changes in play is shared.</summary>
    public virtual Spawner Clone()
    {
        var copy = (Spawner)MemberwiseClone();
        copy.EntryRegions = EntryRegions.Clone();
        return copy;
    }

    /// <summary>Runs on each board's copy before its first use.</summary>
    public virtual void Initialize() { }

    /// <summary>What is wrong with the authored values, or nothing.</summary>
    public virtual string? ValidateSpawner() => null;

    /// <summary>Writes the class name and the common fields; a spawner's own fields follow.</summary>
    public virtual void SerializeBinary(Stream stream, BinarySerializeData data) => throw new NotImplementedException();

    /// <summary>Reads everything after the class name.</summary>
    public virtual void DeserializeBinary(Stream stream, BinarySerializeData data) => throw new NotImplementedException();

    public static Spawner GenerateFromBinary(Stream stream, BinarySerializeData data) => throw new NotImplementedException();
}
