using System.Collections;
using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// Copies objects and assets with their authored values. References inside the copied tree lead to the copies, references to assets and other objects stay,
/// lists and plain data are copied with what they hold.
/// </summary>
static class TreeCopy
{
    static readonly ConcurrentDictionary<Type, CopyPlan> plans = new();

    /// <param name="replaced">
    /// Components whose copies are of another class. Values that both classes have are copied, and references to the component lead to the copy.
    /// </param>
    public static SceneObject Make(SceneObject original, SceneObject? parent, bool active, IReadOnlyDictionary<Component, Type>? replaced = null)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        // The tree is put together as a template, so that nothing runs before all references are in place.
        var copy = CopyTree(original, null, twins, replaced);
        foreach (var (from, to) in twins.ToArray())
            if (from is Component) CopyMembers(from, to, twins);
        copy.Name = original.Name + "(Clone)";
        copy.ActiveSelf = active;
        if (parent is not { IsTemplate: true }) copy.ComeAlive();
        if (parent != null) copy.SetParent(parent, keepWorldPose: false);
        else copy.EnterScene();
        return copy;
    }

    public static T Copy<T>(T asset) where T : Asset
    {
        var copy = (T)TypeTable.Create(asset.GetType());
        CopyMembers(asset, copy, new(ReferenceEqualityComparer.Instance) { [asset] = copy });
        copy.Name = asset.Name + "(Clone)";
        copy.OnLoaded();
        return copy;
    }

    static SceneObject CopyTree(SceneObject original, SceneObject? parent, Dictionary<object, object> twins, IReadOnlyDictionary<Component, Type>? replaced)
    {
        var copy = parent == null ? SceneObject.NewTemplate(original.Name) : new SceneObject(original.Name, parent);
        twins[original] = copy;
        foreach (var component in original.Components)
            twins[component] = copy.Add(replaced?.GetValueOrDefault(component) ?? component.GetType());
        CopyMembers(original, copy, twins);
        foreach (var child in original.Children) CopyTree(child, copy, twins, replaced);
        return copy;
    }

    static void CopyMembers(object from, object to, Dictionary<object, object> twins)
    {
        var shared = from.GetType();
        while (!shared.IsInstanceOfType(to)) shared = shared.BaseType!;
        var plan = plans.GetOrAdd(shared, static type => new(type));
        plan.CopyPlain(from, to);
        foreach (var member in plan.Others) member.Set(to, CopyValue(member.Get(from), twins));
    }

    static object? CopyValue(object? value, Dictionary<object, object> twins)
    {
        if (value is null or string or ValueType or Delegate or Type) return value;
        if (twins.TryGetValue(value, out object? twin)) return twin;
        if (value is EngineObject) return value;
        switch (value)
        {
            case Array array:
                var newArray = (Array)array.Clone();
                if (!TypeTable.IsPlain(array.GetType().GetElementType()!))
                    for (int i = 0; i < newArray.Length; i++) newArray.SetValue(CopyValue(array.GetValue(i), twins), i);
                return newArray;
            case IDictionary map:
                var newMap = (IDictionary)TypeTable.Create(map.GetType());
                foreach (DictionaryEntry entry in map) newMap.Add(entry.Key, CopyValue(entry.Value, twins));
                return newMap;
            case IList list:
                var newList = (IList)TypeTable.Create(list.GetType());
                foreach (object item in list) newList.Add(CopyValue(item, twins));
                return newList;
            default:
                object copy = TypeTable.Create(value.GetType());
                twins[value] = copy;
                CopyMembers(value, copy, twins);
                return copy;
        }
    }

    /// <summary>How the members of one class are copied: plain values as they are, <see cref="Others"/> by <see cref="CopyValue"/>.</summary>
    sealed class CopyPlan
    {
        /// <summary>
        /// Number of copies after which a faster copier is compiled. Most classes are copied less often, and compiling would take longer than it saves.
        /// </summary>
        const int CopiesBeforeCompiling = 16;

        readonly Member[] plain;
        volatile Action<object, object>? compiled;
        int copies;

        public CopyPlan(Type type)
        {
            var members = TypeTable.Members(type).Where(m => !m.IsShorthand).ToLookup(m => TypeTable.IsPlain(m.Type));
            plain = [.. members[true]];
            Others = [.. members[false]];
        }

        public Member[] Others { get; }

        public void CopyPlain(object from, object to)
        {
            if (compiled is { } copy)
            {
                copy(from, to);
                return;
            }
            foreach (var member in plain) member.Set(to, member.Get(from));
            if (Interlocked.Increment(ref copies) == CopiesBeforeCompiling) Task.Run(() => compiled = Member.MakeCopier(plain));
        }
    }
}
