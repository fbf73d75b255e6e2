namespace Lumavale.Utilities;

/// <summary>A value that is worked out when it is first read, and again after <see cref="MarkDirty"/>.</summary>
public sealed class CachedValue<T>(Func<T> getValue)
{
    T? cachedValue;
    bool isDirty = true;

    public T Value
    {
        get
        {
            if (!isDirty) return cachedValue!;
            cachedValue = getValue();
            isDirty = false;
            return cachedValue;
        }
    }

    public static implicit operator T(CachedValue<T> cached) => cached.Value;

    public void MarkDirty() => isDirty = true;
}
