using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lumavale.Engine;

/// <summary>Marks a static method without parameters that runs each time the game starts; the class of the mark says at which moment.</summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class StartHookAttribute : Attribute
{
    static readonly ConcurrentDictionary<Assembly, (Type Moment, Action Run)[]> hooks = [];

    internal static void RunAll<T>() where T : StartHookAttribute
    {
        foreach (var hook in TypeTable.Assemblies.SelectMany(assembly => hooks.GetOrAdd(assembly, Find)).Where(hook => hook.Moment == typeof(T)).ToArray()) hook.Run();
    }

    /// <summary>Reads which methods are marked, and loads only those: to ask each one for its marks would hold up the start.</summary>
    static unsafe (Type Moment, Action Run)[] Find(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length)) return []; // made at run time
        var (metadata, module) = (new MetadataReader(start, length), assembly.ManifestModule);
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

/// <summary>The place to reset static state: nothing of the game is there yet.</summary>
public sealed class BeforeFirstSceneAttribute : StartHookAttribute;

/// <summary>The place to listen to what the game will tell: all static state is reset, and no service has started.</summary>
public sealed class AfterFirstSceneAttribute : StartHookAttribute;
