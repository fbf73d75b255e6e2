namespace Lumavale.Engine;

/// <summary>Lends lists for short use, without allocating them each time. Main thread only.</summary>
public static class ListPool<T>
{
    static readonly Stack<List<T>> free = new();

    public static List<T> Take() => free.TryPop(out var list) ? list : [];

    public static void Return(List<T> list)
    {
        list.Clear();
        free.Push(list);
    }
}
