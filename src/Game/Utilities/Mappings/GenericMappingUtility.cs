namespace Lumavale.Utilities;

/// <summary>Looks things up in authored tables. The first line with a key counts, and a missing table is an empty one.</summary>
public static class GenericMappingUtility
{
    public static TValue? Get<TKey, TValue>(this IReadOnlyList<GenericMapping<TKey, TValue>>? mappings, TKey key, TValue? fallback = default) =>
        mappings.Find(key) is { } found ? found.value : fallback;

    public static TValue? Get<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? mappings, Func<GenericMapping<TKey, TValue>, bool> predicate, TValue? fallback = default) =>
        mappings?.FirstOrDefault(predicate) is { } found ? found.value : fallback;

    /// <summary>Calls back with the value of the key; false when there is none.</summary>
    /// <param name="nullCheck">True when a null counts as no value.</param>
    public static bool ForValue<TKey, TValue>(
        this IReadOnlyList<GenericMapping<TKey, TValue>>? mappings, TKey key, Action<TValue>? callback, bool nullCheck = true)
    {
        if (mappings.Find(key) is not { } found || (nullCheck && found.value == null)) return false;
        callback?.Invoke(found.value!);
        return true;
    }

    /// <summary>Switches on the objects of one key and off those of all others. False when no line has the key; everything is off then.</summary>
    /// <param name="persistStates">
    /// True to leave objects on that are also listed under another key, instead of switching them off and on again. Of several lines with the key, the
    /// first one then counts, not the last.
    /// </param>
    public static bool SetActiveToggle<TKey>(this IReadOnlyList<ToggleMapping<TKey>>? mappings, TKey toActivate, bool persistStates = false) =>
        Toggle(mappings, toActivate, persistStates, target => target, (target, on) =>
        {
            if (target.Exists()) target.SetActive(on);
        });

    /// <inheritdoc cref="SetActiveToggle{TKey}(IReadOnlyList{ToggleMapping{TKey}}, TKey, bool)"/>
    public static bool SetActiveToggle<TKey>(this IReadOnlyList<ComplexToggleMapping<TKey>>? mappings, TKey toActivate, bool persistStates = false) =>
        Toggle(mappings, toActivate, persistStates, target => target.Target, (target, on) => target.Enabled = on);

    static bool Toggle<TKey, TTarget>(
        IReadOnlyList<GenericMapping<TKey, List<TTarget>>>? mappings, TKey toActivate, bool persistStates,
        Func<TTarget, EngineObject?> objectOf, Action<TTarget, bool> set)
    {
        var fitting = mappings?.Where(mapping => EqualityComparer<TKey>.Default.Equals(mapping.key, toActivate)).ToList() ?? [];
        var chosen = persistStates ? fitting.FirstOrDefault() : fitting.LastOrDefault();
        var kept = (persistStates ? chosen?.value : null)?.Select(objectOf).ToHashSet() ?? [];
        foreach (var mapping in mappings ?? [])
        {
            foreach (var target in mapping.value ?? [])
            {
                bool isLeftAlone = persistStates ? kept.Contains(objectOf(target)) : fitting.Contains(mapping);
                if (!isLeftAlone) set(target, false);
            }
        }
        foreach (var target in chosen?.value ?? []) set(target, true);
        return chosen != null;
    }

    /// <summary>The table as a dictionary. Here the last line with a key counts.</summary>
    public static Dictionary<TKey, TValue?> ToDictionary<TKey, TValue>(this IEnumerable<GenericMapping<TKey, TValue>>? mappings) where TKey : notnull
    {
        var table = new Dictionary<TKey, TValue?>();
        foreach (var (index, mapping) in (mappings ?? []).Index())
        {
            if (mapping.key == null) EngineLog.Warning($"Invalid key value at index {index} in generic mapping. Can't have null key value in dictionary");
            else table[mapping.key] = mapping.value;
        }
        return table;
    }

    static GenericMapping<TKey, TValue>? Find<TKey, TValue>(this IReadOnlyList<GenericMapping<TKey, TValue>>? mappings, TKey key)
    {
        for (int i = 0; i < mappings?.Count; i++)
            if (EqualityComparer<TKey>.Default.Equals(mappings[i].key, key)) return mappings[i];
        return null;
    }
}
