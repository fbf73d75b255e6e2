namespace Lumavale.Engine;

/// <summary>
/// Keeps small objects of Skia (gradients, colour filters) for as long as they are drawn, so that a picture that stays the same allocates nothing. Objects that
/// have not been used for some frames are disposed once there are many.
/// </summary>
sealed class NativeCache<TKey, TValue>(Func<TKey, TValue> make) : IDisposable where TKey : notnull where TValue : class, IDisposable
{
    const int KeptFrames = 30, SweepAbove = 64;

    readonly Dictionary<TKey, Entry> entries = [];
    readonly List<TKey> oldKeys = [];
    int frame;

    public TValue this[TKey key]
    {
        get
        {
            if (!entries.TryGetValue(key, out var entry)) entries[key] = entry = new Entry(make(key));
            entry.LastFrame = frame;
            return entry.Value;
        }
    }

    public void NextFrame()
    {
        if (++frame % KeptFrames != 0 || entries.Count <= SweepAbove) return;
        foreach (var (key, entry) in entries)
            if (entry.LastFrame < frame - KeptFrames) oldKeys.Add(key);
        foreach (var key in oldKeys)
        {
            entries.Remove(key, out var entry);
            entry!.Value.Dispose();
        }
        oldKeys.Clear();
    }

    public void Dispose()
    {
        foreach (var entry in entries.Values) entry.Value.Dispose();
        entries.Clear();
    }

    sealed class Entry(TValue value)
    {
        public readonly TValue Value = value;
        public int LastFrame;
    }
}
