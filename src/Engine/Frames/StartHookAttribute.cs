using System.Reflection;

namespace Lumavale.Engine;

/// <summary>Marks a static method without parameters that runs each time the game starts; the class of the mark says at which moment.</summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class StartHookAttribute : Attribute
{
    static readonly List<(Type Moment, Action Hook)> hooks = [];
    static readonly HashSet<Assembly> searched = [];

    internal static void RunAll<T>() where T : StartHookAttribute
    {
        foreach (var type in TypeTable.Assemblies.Where(searched.Add).SelectMany(TypeTable.TypesOf))
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<StartHookAttribute>() is { } mark) hooks.Add((mark.GetType(), method.CreateDelegate<Action>()));
        foreach (var (moment, hook) in hooks)
            if (moment == typeof(T)) hook();
    }
}

/// <summary>The place to reset static state: nothing of the game is there yet.</summary>
public sealed class BeforeFirstSceneAttribute : StartHookAttribute;

/// <summary>The place to listen to what the game will tell: all static state is reset, and no service has started.</summary>
public sealed class AfterFirstSceneAttribute : StartHookAttribute;
