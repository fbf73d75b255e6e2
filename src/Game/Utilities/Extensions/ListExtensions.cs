using System.Collections;

namespace Lumavale.Utilities;

public static class ListExtensions
{
    /// <summary>A new array with the value at its end.</summary>
    public static T[] Add<T>(this T[]? array, T newValue) => [.. array ?? [], newValue];

    /// <summary>A new array without the first element that equals the value; the same array when there is none.</summary>
    public static T[] Remove<T>(this T[]? array, T value)
    {
        if (array == null) return [];
        int index = QueryExtensions.IndexOf(array, value);
        return index < 0 ? array : [.. array[..index], .. array[(index + 1)..]];
    }

    public static void AddUniqueValue<T>(this List<T> list, T item)
    {
        if (!list.Contains(item)) list.Add(item);
    }

    /// <summary>Takes elements off the end, or adds default values to it, until the list has the wanted length.</summary>
    public static void Resize<T>(this List<T?> list, int newCount)
    {
        newCount = Math.Max(newCount, 0);
        if (list.Count > newCount) list.RemoveRange(newCount, list.Count - newCount);
        while (list.Count < newCount) list.Add(default);
    }

    public static T[] ResizeArray<T>(this T[]? array, int newSize)
    {
        Array.Resize(ref array, newSize);
        return array;
    }

    /// <summary>
    /// The same stream always gives the same order, on every machine: one number is drawn for each place from the last to the second.
    /// </summary>
    public static void Shuffle<T>(this IList<T> list, RandomStream random)
    {
        for (int last = list.Count - 1; last > 0; last--)
        {
            int chosen = random.NextInt(last + 1);
            (list[chosen], list[last]) = (list[last], list[chosen]);
        }
    }

    /// <summary>True when both hold the same elements, each equally often, in any order.</summary>
    public static bool UnorderedEquals<T>(this IList<T> list, IList<T> other)
    {
        if (list.Count != other.Count) return false;
        foreach (var item in list)
            if (Occurrences(list, item) != Occurrences(other, item)) return false;
        return true;

        static int Occurrences(IList<T> list, T wanted) => list.Count(item => Equals(wanted, item));
    }

    public static bool IndexIsInRange(this IList list, int index) => index >= 0 && index < list.Count;
}
