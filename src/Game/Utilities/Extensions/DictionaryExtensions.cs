namespace Lumavale.Utilities;

public static class DictionaryExtensions
{
    public static void AddOrAddToValue<TKey>(this IDictionary<TKey, int> table, TKey key, int value) =>
        table[key] = table.TryGetValue(key, out int stored) ? stored + value : value;

    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> table, TKey key) where TValue : new() =>
        table.TryGetValue(key, out var value) ? value : table[key] = new();

    public static void AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> table, TKey key, TValue value) => table[key] = value;

    public static TValue? GetOrDefaultValue<TKey, TValue>(this IDictionary<TKey, TValue> table, TKey key, TValue? fallback = default) =>
        table.TryGetValue(key, out var value) ? value : fallback;
}
