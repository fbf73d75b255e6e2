using System.Buffers;

namespace Lumavale.Engine;

/// <summary>
/// What sounds are drawn on: megabytes for each, for some milliseconds. Left to the garbage collector they would be gigabytes by the end of the start.
/// All that one thread has taken since <see cref="Borrow"/> goes back when that ends.
/// </summary>
readonly struct Paper : IDisposable
{
    [ThreadStatic] static Stack<float[]>? taken;

    readonly int before;

    Paper(int before) => this.before = before;

    public static Paper Borrow() => new((taken ??= new()).Count);

    /// <summary>Blank.</summary>
    public static Memory<float> Take(int frames)
    {
        float[] sheet = ArrayPool<float>.Shared.Rent(frames);
        (taken ??= new()).Push(sheet);
        var samples = sheet.AsMemory(0, frames);
        samples.Span.Clear();
        return samples;
    }

    public void Dispose()
    {
        while (taken!.Count > before) ArrayPool<float>.Shared.Return(taken.Pop());
    }
}
