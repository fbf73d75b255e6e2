using System.Reflection;

namespace Lumavale.Outside.Embedded;

/// <summary>Finds the backend's private static methods that have an attribute, so that nobody keeps a list of them.</summary>
static class Marked
{
    public static IEnumerable<(MethodInfo Method, T Mark)> Methods<T>() where T : Attribute =>
        from type in typeof(Marked).Assembly.GetTypes()
        where type.Namespace == typeof(Marked).Namespace && type is { IsAbstract: true, IsSealed: true }
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let mark = method.GetCustomAttribute<T>()
        where mark != null
        select (method, mark);
}
