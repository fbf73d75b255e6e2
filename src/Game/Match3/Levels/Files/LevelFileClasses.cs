namespace Lumavale.Match3;

/// <summary>The classes that a level file may name, each with its name there. Nothing else is ever created from a file.</summary>
public static class LevelFileClasses
{
    // Level files call a class by its name here, but with a namespace and an assembly of their own.
    const string NameTail = ", Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";

    static readonly Dictionary<Type, string> names = NamesIn("Orvane.Match3",
        typeof(CollectTiles_Goal), typeof(CollectCells_Goal),
        typeof(Spawner), typeof(Scripted_Spawner), typeof(Pattern_Spawner), typeof(Parameter_Scripted_Spawner),
        typeof(CompleteGoal_Condition), typeof(DropGravityCollectable_Condition),
        typeof(Match3ObstaclePreset), typeof(Match3SpawnerPatternPreset))
        .Concat(NamesIn("Orvane.GameSpecific.Match3", typeof(CollectColourTiles_Goal), typeof(ColourLimited_Spawner), typeof(RandomColour_Spawner)))
        .ToDictionary();

    static readonly Dictionary<string, Type> classes = names.ToDictionary(pair => pair.Value, pair => pair.Key);

    /// <summary>The name of the class in level files.</summary>
    public static string NameOf(Type type) =>
        names.TryGetValue(type, out string? name) ? name : throw new InvalidOperationException($"A {type.Name} can't be part of a level file");

    /// <summary>
    /// Makes an object of the named class. The two texts begin the error's message when there is no such class, or when it is no <typeparamref name="T"/>.
    /// </summary>
    public static T Create<T>(string name, string notFound, string notCreated) where T : class
    {
        if (!classes.TryGetValue(name, out var type)) throw new InvalidDataException(notFound + name);
        return type.IsAssignableTo(typeof(T))
            ? (T)Activator.CreateInstance(type)!
            : throw new InvalidDataException(notCreated + name);
    }

    static Dictionary<Type, string> NamesIn(string assembly, params Type[] types) =>
        types.ToDictionary(type => type, type => $"Orvane.Match3.{type.Name}, {assembly}{NameTail}");
}
