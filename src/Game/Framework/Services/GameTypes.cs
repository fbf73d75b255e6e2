namespace Lumavale.Framework;

/// <summary>Finds the classes of the game and its engine by name, for settings and documents. No other class can be reached in this way.</summary>
public static class GameTypes
{
    /// <summary>Finds a class by its simple name. A namespace in front of it and a module behind it are ignored.</summary>
    public static Type? Find(string name)
    {
        string simple = name.Split(',')[0].Trim();
        return TypeTable.Named(simple[(simple.LastIndexOfAny(['.', '+']) + 1)..]).FirstOrDefault();
    }

    /// <summary>The classes behind the names, in order; a name without a class is logged and left out.</summary>
    public static List<Type> FindAll(IEnumerable<string> names)
    {
        var found = new List<Type>();
        foreach (string name in names)
        {
            if (Find(name) is { } type) found.Add(type);
            else EngineLog.Error($"There is no class \"{name}\"");
        }
        return found;
    }
}
