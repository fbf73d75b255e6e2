using System.Collections.Concurrent;
using System.Reflection;

namespace Lumavale.Engine;

/// <summary>Marks a static method without parameters that runs each time the game starts; the class of the mark says at which moment.</summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class StartHookAttribute : Attribute
{
    static readonly ConcurrentDictionary<Assembly, Lazy<(Type Moment, Action Run)[]>> hooks = [];

    internal static void RunAll<T>() where T : StartHookAttribute
    {
        foreach (var hook in TypeTable.Assemblies.SelectMany(HooksOf).Where(hook => hook.Moment == typeof(T)).ToArray()) hook.Run();
    }

    /// <summary>Searched for once, on any thread.</summary>
    internal static (Type Moment, Action Run)[] HooksOf(Assembly assembly) => hooks.GetOrAdd(assembly, static assembly => new(() =>
    [
        .. from type in TypeTable.TypesOf(assembly)
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           let mark = method.GetCustomAttribute<StartHookAttribute>()
           where mark != null
           select (mark.GetType(), method.CreateDelegate<Action>()),
    ])).Value;
}

/// <summary>The place to reset static state: nothing of the game is there yet.</summary>
public sealed class BeforeFirstSceneAttribute : StartHookAttribute;

/// <summary>The place to listen to what the game will tell: all static state is reset, and no service has started.</summary>
public sealed class AfterFirstSceneAttribute : StartHookAttribute;
