namespace Lumavale.Match3;

/// <summary>
/// The classes that a level file may name, each with the name it has there. Nothing else is ever created from a file.
/// </summary>
public static class LevelFileClasses
{
    /// <summary>The name of the class in level files.</summary>
    public static string NameOf(Type type) => throw new NotImplementedException();

    /// <summary>
    /// A new element of the named class. <paramref name="element"/> ("goal", "spawner", ...) names what was wanted when there is no such
    /// class or it is no <typeparamref name="T"/>.
    /// </summary>
    public static T Create<T>(string name, string element) where T : class => throw new NotImplementedException();
}
