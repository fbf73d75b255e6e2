namespace Lumavale.Match3;

/// <summary>Something that must be done before play leaves a section.</summary>
public abstract class SectionProgressionCondition
{
    public abstract int SettingsHash { get; }

    public virtual void OnLevelStart(BoardController controller) { }

    /// <summary>Called when the section comes into play.</summary>
    public virtual void OnActivated(BoardController controller) { }

    /// <summary>Called when the section is about to be left.</summary>
    public virtual void OnDeactivated(BoardController controller) { }

    public abstract bool CanProgress(BoardController controller);

    /// <summary>A copy for another board; <paramref name="copies"/> gives that board's copy of each goal.</summary>
    public virtual SectionProgressionCondition Clone(IReadOnlyDictionary<Goal, Goal> copies) => (SectionProgressionCondition)MemberwiseClone();

    /// <summary>Writes the class name. A derived condition adds its own fields.</summary>
    public virtual void SerializeBinary(Stream stream, BinarySerializeData data) =>
        data.WriteStringCache(stream, LevelFileClasses.NameOf(GetType()));

    /// <summary>Reads the condition's own fields; the class name has been read before.</summary>
    public abstract void DeserializeBinary(Stream stream, BinarySerializeData data);

    public static SectionProgressionCondition GenerateFromBinary(Stream stream, BinarySerializeData data)
    {
        var condition = LevelFileClasses.Create<SectionProgressionCondition>(
            data.ReadStringCache(stream), "Unable to find LevelSection type ", "Unable to create LevelSection of type ");
        condition.DeserializeBinary(stream, data);
        return condition;
    }
}
