namespace Lumavale.Events;

/// <summary>For tables whose rows are asked for by their place. Where a slip has left a place empty it is like the one beside it, and the event goes on.</summary>
static class Gaps
{
    /// <summary>Tells each gap and fills it with what is nearest, rather from behind it. Where there is nothing at all, the event is refused.</summary>
    /// <param name="problem">What is wrong with the place of this index, as <see cref="Assets.Report(Asset, string)"/> finds it.</param>
    public static T[] FillGaps<T>(this Asset owner, IEnumerable<T> places, Func<T, bool> isGap, Func<int, string> problem)
    {
        T[] found = [.. places];
        int[] there = [.. Enumerable.Range(0, found.Length).Where(place => !isGap(found[place])).Reverse()];
        if (there.Length == 0) throw new ContentException(owner.Key, problem(0));
        foreach (int gap in Enumerable.Range(0, found.Length).Except(there))
        {
            Assets.Report(owner, problem(gap));
            found[gap] = found[there.MinBy(place => Math.Abs(place - gap))];
        }
        return found;
    }

    /// <summary>The same for rows that say their place themselves, from 0 on. One whose place is taken or can't be gets the first that is free.</summary>
    /// <param name="field">Where they say it.</param>
    /// <param name="count">How many places there are; without it, as many as the rows tell.</param>
    public static T[] FillGaps<T>(this Asset owner, string list, T[] rows, string field, Func<T, int> placeOf, int count = 0) where T : class
    {
        int[] places = [.. rows.Select(placeOf).Distinct()];
        if (count == 0) count = Math.Max(places.Length, places.Where(place => place <= rows.Length).DefaultIfEmpty().Max() + 1);
        var (found, strays) = (new T?[count], new List<T>());
        foreach (var (index, row) in rows.Index())
        {
            if (placeOf(row) is var place and >= 0 && place < found.Length && found[place] == null) found[place] = row;
            else
            {
                Assets.Report(owner, $"{list}: {index + 1}: {field}: It has no place of its own");
                strays.Add(row);
            }
        }
        foreach (var row in strays)
            if (Array.IndexOf(found, null) is >= 0 and var free) found[free] = row;
        return owner.FillGaps(found, row => row == null, place => $"{list}: There is no {field} \"{place}\"")!;
    }
}
