using System.Buffers;

namespace Lumavale.Engine;

/// <summary>
/// What sounds are drawn on: megabytes for each, for some milliseconds. Left to the garbage collector they would be gigabytes by the end of the start.
/// All that one thread has taken since <see cref="Borrow"/> goes back when that ends. Once nobody draws any more, the next full collection takes the whole pile.
/// </summary>
readonly struct Paper : IDisposable
{
    static readonly WeakReference<ArrayPool<float>?> lastPile = new(null);

    /// <summary>Only held while this thread draws.</summary>
    [ThreadStatic] static ArrayPool<float>? pile;
    [ThreadStatic] static Stack<float[]>? taken;

    readonly int before;
    readonly ArrayPool<float>? pileBefore;

    Paper(int before, ArrayPool<float>? pileBefore) => (this.before, this.pileBefore) = (before, pileBefore);

    public static Paper Borrow()
    {
        var paper = new Paper((taken ??= new()).Count, pile);
        if (pile == null && !lastPile.TryGetTarget(out pile)) lastPile.SetTarget(pile = ArrayPool<float>.Create());
        return paper;
    }

    /// <summary>Blank.</summary>
    public static Memory<float> Take(int frames)
    {
        float[] sheet = pile!.Rent(frames);
        taken!.Push(sheet);
        var samples = sheet.AsMemory(0, frames);
        samples.Span.Clear();
        return samples;
    }

    public void Dispose()
    {
        while (taken!.Count > before) pile!.Return(taken.Pop());
        pile = pileBefore;
    }
}
