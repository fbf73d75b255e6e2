using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// Marks a static method without parameters that runs each time the game starts, before its first scene: the place to reset static state.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BeforeFirstSceneAttribute : Attribute
{
    static readonly List<Action> hooks = [];
    static readonly HashSet<Assembly> searched = [];

    internal static void RunAll()
    {
        foreach (var assembly in TypeTable.Assemblies.Where(searched.Add))
            foreach (var type in assembly.GetTypes())
            {
                if (type.ContainsGenericParameters) continue;
                foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (method.IsDefined(typeof(BeforeFirstSceneAttribute))) hooks.Add(method.CreateDelegate<Action>());
            }
        foreach (var hook in hooks) hook();
    }
}
