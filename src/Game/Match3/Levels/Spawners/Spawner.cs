using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

/// <summary>
/// Lets new tiles into a level, and knows how far it has come on one board. Its kind, <see cref="SpawnerArchetype"/>, decides which tiles come. Each board owns
/// its copies.
/// </summary>
public class Spawner
{
    BaseSpawnerArchetype? spawnerArchetype;

    /// <summary>Tells spawners apart in messages.</summary>
    public string Name { get; set; } = "";

    [AllowNull]
    public BaseSpawnerArchetype SpawnerArchetype
    {
        get => spawnerArchetype
            ?? throw new InvalidOperationException($"Spawner archetype has not been set on spawner ({this})");
        set => spawnerArchetype = value;
    }

    public bool HasArchetype => spawnerArchetype != null;

    /// <summary>The positions that this spawner fills. Their Y grows downward, as on a board.</summary>
    public BoardRegion EntryRegions { get; set; } = new();

    /// <summary>Spawners with a higher priority are asked first.</summary>
    public int Priority { get; set; }

    public virtual int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = LayoutHash.Of(GetType().Name);
                foreach (var point in EntryRegions.Points) hash = hash * 31 + LayoutHash.Of(point);
                return hash * 31 + Priority;
            }
        }
    }

    /// <summary>A copy that goes on from the same point. What never changes in play is shared.</summary>
    public virtual Spawner Clone()
    {
        var copy = (Spawner)MemberwiseClone();
        copy.EntryRegions = EntryRegions.Clone();
        return copy;
    }

    /// <summary>Called on each board's own copy, also when that board is a copy itself.</summary>
    public virtual void Initialize() { }

    /// <summary>Says what is wrong with the authored values; null when nothing is.</summary>
    public virtual string? ValidateSpawner() => null;

    /// <summary>Writes the class name and the common fields. A derived spawner adds its own.</summary>
    public virtual void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        data.WriteStringCache(stream, LevelFileClasses.NameOf(GetType()));
        data.WriteNullableReference(stream, spawnerArchetype);
        MemoryStreamHelper.WritePosition(stream, EntryRegions.Offset);
        MemoryStreamHelper.WriteInt32(stream, Priority);
        MemoryStreamHelper.WriteBool(stream, true); // points follow
        MemoryStreamHelper.WriteByteSafe(stream, EntryRegions.PointCount);
        foreach (var point in EntryRegions.Points) MemoryStreamHelper.WritePosition(stream, point);
    }

    /// <summary>Reads everything after the class name.</summary>
    public virtual void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        spawnerArchetype = data.ReadNullableReference<BaseSpawnerArchetype>(stream);
        EntryRegions = new() { Offset = MemoryStreamHelper.ReadPosition(stream) };
        Priority = MemoryStreamHelper.ReadInt32(stream);
        if (!MemoryStreamHelper.ReadBool(stream)) return;
        EntryRegions.Points = MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadByteSafe(stream), () => MemoryStreamHelper.ReadPosition(stream));
    }

    public static Spawner GenerateFromBinary(Stream stream, BinarySerializeData data)
    {
        var spawner = LevelFileClasses.Create<Spawner>(data.ReadStringCache(stream), "Unable to find spawner type ", "Unable to create spawner of type ");
        spawner.DeserializeBinary(stream, data);
        return spawner;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}
