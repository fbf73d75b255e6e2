namespace Lumavale.Utilities;

public static class ReflectionUtilities
{
    /// <summary>The classes of the same assembly that derive from the type or implement it, and of which objects can be made.</summary>
    public static IEnumerable<Type> FindConcreteSubClasses(Type parentType) =>
        parentType.Assembly.GetTypes()
            .Where(type => type != parentType && type is { IsAbstract: false, IsGenericType: false } && type.IsAssignableTo(parentType));
}
