using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lumavale.Engine;

/// <summary>Marks a static method without parameters that runs each time the game starts; the derived attribute says at which moment.</summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class StartHookAttribute : Attribute
{
    static readonly ConcurrentDictionary<Assembly, (Type Moment, Action Run)[]> hooks = [];

    internal static void RunAll<T>() where T : StartHookAttribute
    {
        foreach (var hook in TypeTable.Assemblies.SelectMany(assembly => hooks.GetOrAdd(assembly, Find)).Where(hook => hook.Moment == typeof(T)).ToArray())
            hook.Run();
    }

    /// <summary>Finds the marked methods in the metadata and loads only those. To ask every method for its attributes would delay the start.</summary>
    static (Type Moment, Action Run)[] Find(Assembly assembly)
    {
        if (TypeTable.MetadataOf(assembly) is not { } metadata) return [];
        var module = assembly.ManifestModule;
        // The metadata know an attribute by its constructor, whose class is the moment.
        return
        [
            .. from handle in metadata.CustomAttributes
               let mark = metadata.GetCustomAttribute(handle)
               where mark.Parent.Kind == HandleKind.MethodDefinition
               group mark.Parent by mark.Constructor into marked
               let moment = module.ResolveMethod(MetadataTokens.GetToken(marked.Key))!.DeclaringType!
               where moment.IsSubclassOf(typeof(StartHookAttribute))
               from method in marked
               select (moment, ((MethodInfo)module.ResolveMethod(MetadataTokens.GetToken(method))!).CreateDelegate<Action>()),
        ];
    }
}

/// <summary>Runs before anything of the game exists. This is the place to reset static state.</summary>
public sealed class BeforeFirstSceneAttribute : StartHookAttribute;

/// <summary>Runs when the first scene has been made and no service has started. This is the place to subscribe to events.</summary>
public sealed class AfterFirstSceneAttribute : StartHookAttribute;
