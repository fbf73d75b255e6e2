namespace Lumavale.Utilities;

/// <summary>Questions to sequences and lists that the standard queries don't answer; predicates with an index get the element's own.</summary>
public static class QueryExtensions
{
    public static bool AllUnique<T>(this IEnumerable<T> collection)
    {
        var seen = new HashSet<T>();
        return collection.All(seen.Add);
    }

    public static int Count<T>(this IList<T> list, Func<T, int, bool> predicate)
    {
        int count = 0;
        for (int i = 0; i < list.Count; i++)
            if (predicate(list[i], i)) count++;
        return count;
    }

    /// <summary>Leaves out null references; an engine object that was destroyed stays in.</summary>
    public static IEnumerable<T> ExcludeNull<T>(this IEnumerable<T?> collection) where T : class => collection.Where(item => item != null)!;

    public static int FirstIndex<T>(this IList<T> list, Func<T, int, bool> predicate, int defaultValue)
    {
        for (int i = 0; i < list.Count; i++)
            if (predicate(list[i], i)) return i;
        return defaultValue;
    }

    public static int LastIndex<T>(this IList<T> list, Func<T, int, bool> predicate, int defaultValue)
    {
        for (int i = list.Count - 1; i >= 0; i--)
            if (predicate(list[i], i)) return i;
        return defaultValue;
    }

    public static T? FirstOrDefaultNullable<T>(this IEnumerable<T> collection) where T : struct
    {
        foreach (var item in collection) return item;
        return null;
    }

    public static T? FirstOrDefaultNullable<T>(this IEnumerable<T> collection, Func<T?, bool> predicate) where T : struct
    {
        foreach (var item in collection)
            if (predicate(item)) return item;
        return null;
    }

    /// <summary>Runs the action on every element immediately and hands back the same sequence.</summary>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> collection, Action<T> action)
    {
        foreach (var item in collection) action(item);
        return collection;
    }

    /// <summary>The place of the first element that equals the value; -1 when there is none, and always for null.</summary>
    public static int IndexOf<T>(this IEnumerable<T> collection, T value) =>
        value == null ? -1 : collection.IndexOf(item => value.Equals(item));

    public static int IndexOf<T>(this IEnumerable<T> collection, Func<T, bool> predicate)
    {
        int index = 0;
        foreach (var item in collection)
        {
            if (predicate(item)) return index;
            index++;
        }
        return -1;
    }

    /// <summary>Allocates nothing, and the predicate may change the list.</summary>
    public static int IndexOf<T>(this IReadOnlyList<T> collection, Func<T, bool> predicate)
    {
        for (int i = 0; i < collection.Count; i++)
            if (predicate(collection[i])) return i;
        return -1;
    }
}
