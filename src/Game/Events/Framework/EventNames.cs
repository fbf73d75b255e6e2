namespace Lumavale.Events;

/// <summary>The ids of all authored events.</summary>
public static class EventNames
{
    static string[]? known;

    public static string Parse(string id)
    {
        known ??= [.. Assets.KeysCalled<BaseRealtimeEvent>("event").Select(Assets.ReadAttributes).Select(root => root.GetValueOrDefault(nameof(BaseRealtimeEvent.EventID), "")).Where(name => name != "")];
        return known.Contains(id) ? id : throw new UnknownNameException($"There is no event \"{id}\", but {string.Join(", ", known)}", id, known);
    }

    [BeforeFirstScene]
    static void Init() => known = null;
}
