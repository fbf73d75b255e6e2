using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lumavale.Engine;

/// <summary>
/// The classes that authored files can name, and the members that they can fill. The reader, copies, animations that set fields, and patches use it. Only
/// registered assemblies are searched, so a file can never reach any other class.
/// </summary>
public static class TypeTable
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    static readonly List<Assembly> assemblies = [typeof(TypeTable).Assembly];
    static readonly ConcurrentDictionary<Type, Member[]> members = new();
    static readonly ConcurrentDictionary<Assembly, Type[]> types = new();
    static ILookup<string, Type>? byName;

    static ILookup<string, Type> ByName => byName ??= assemblies.SelectMany(TypesOf)
        .SelectMany(t => t.DeclaringType == null ? [(t.Name, t)] : new[] { (t.Name, t), ($"{t.DeclaringType.Name}.{t.Name}", t) })
        .ToLookup(pair => pair.Item1, pair => pair.Item2);

    public static IReadOnlyList<Assembly> Assemblies => assemblies;

    /// <summary>Adds an assembly. The game's assemblies that it uses are added before it.</summary>
    public static void Register(Assembly assembly)
    {
        if (assemblies.Contains(assembly)) return;
        foreach (var below in assembly.GetReferencedAssemblies())
            if (below.Name!.StartsWith(nameof(Lumavale), StringComparison.Ordinal)) Register(Assembly.Load(below));
        assemblies.Add(assembly);
        byName = null;
    }

    /// <summary>The class with this simple name (a nested one also as "Outer.Inner") that is a <paramref name="kind"/>; null when there is none.</summary>
    public static Type? Find(string name, Type kind)
    {
        var found = Named(name).Where(t => !t.IsAbstract && kind.IsAssignableFrom(t)).Take(2).ToArray();
        if (found.Length > 1) throw new InvalidOperationException($"{found[0].FullName} and {found[1].FullName} have the same simple name");
        return found.FirstOrDefault();
    }

    /// <summary>All types with this name, static classes included.</summary>
    public static IEnumerable<Type> Named(string name) => ByName[name];

    /// <summary>Every class that is a <paramref name="kind"/>, in the order of its full name.</summary>
    public static IEnumerable<Type> All(Type kind) =>
        assemblies.SelectMany(TypesOf).Where(t => !t.IsAbstract && kind.IsAssignableFrom(t)).OrderBy(t => t.FullName, StringComparer.Ordinal);

    public static object Create(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    /// <summary>
    /// Makes an object for an element whose name is no class, with the static <c>FromElement</c> of the wanted type; null when the type has no such method.
    /// </summary>
    internal static object? FromElement(Type type, string name)
    {
        try { return type.GetMethod("FromElement", BindingFlags.Static | BindingFlags.Public)?.Invoke(null, [name]); }
        catch (TargetInvocationException error) { throw error.InnerException!; }
    }

    /// <summary>The members that an author can fill: public fields and properties with a public getter and setter, base classes first.</summary>
    public static Member[] Members(Type type) => members.GetOrAdd(type, static t =>
    {
        var inherited = t.BaseType is { } above ? Members(above) : [];
        var own = t.GetProperties(Own).Concat<MemberInfo>(t.GetFields(Own)).Where(IsAuthored).Select(m => new Member(m));
        // An overriding property replaces the one that it overrides.
        return [.. inherited.Concat(own).GroupBy(m => m.Name).Select(g => g.Last())];
    });

    /// <param name="name">As an author writes it, see <see cref="Member.Name"/>.</param>
    public static Member? FindMember(Type type, string name)
    {
        foreach (var member in Members(type))
            if (member.Name == name) return member;
        return null;
    }

    /// <summary>True for types whose values are copied as they are. What a struct refers to is shared with its copies.</summary>
    internal static bool IsPlain(Type type) => type == typeof(string) || type.IsValueType;

    /// <summary>All types that are written in the code and not generic. The compiler adds about as many again; those are not even loaded.</summary>
    internal static Type[] TypesOf(Assembly assembly) => types.GetOrAdd(assembly, ReadTypes);

    /// <summary>Null for an assembly that was made at run time.</summary>
    internal static unsafe MetadataReader? MetadataOf(Assembly assembly) =>
        assembly.TryGetRawMetadata(out byte* start, out int length) ? new MetadataReader(start, length) : null;

    static Type[] ReadTypes(Assembly assembly)
    {
        if (MetadataOf(assembly) is not { } metadata) return assembly.GetTypes();
        return [.. metadata.TypeDefinitions.Where(IsWritten).Select(handle => assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(handle)))];

        bool IsWritten(TypeDefinitionHandle handle)
        {
            var type = metadata.GetTypeDefinition(handle);
            if (metadata.StringComparer.StartsWith(type.Name, "<") || type.GetGenericParameters().Count > 0) return false;
            return !type.IsNested || IsWritten(type.GetDeclaringType());
        }
    }

    static bool IsAuthored(MemberInfo member) => member switch
    {
        FieldInfo field => !field.IsInitOnly,
        PropertyInfo property => property.GetMethod is { IsPublic: true } && property.SetMethod is { IsPublic: true }
            && property.GetIndexParameters().Length == 0,
        _ => false,
    } && !member.IsDefined(typeof(NotAuthoredAttribute));
}
