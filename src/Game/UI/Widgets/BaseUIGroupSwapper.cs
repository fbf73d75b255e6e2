namespace Lumavale.UI;

/// <summary>
/// Lets services change parts of many screens without knowing them. A service selects a named group, and every swapper on an open screen shows the parts of the
/// selected groups. A name is a path ("Level/Hard"). Only one of the groups with the same parent is selected.
/// </summary>
public abstract class BaseUIGroupSwapper : Component
{
    /// <summary>The selected group of each parent, by the parent's path.</summary>
    static readonly OrderedDictionary<string, string> activeGroups = [];

    static event Action? OnUIGroupChanged;

    protected static IEnumerable<string> ActiveGroups => activeGroups.Values;

    public static void SetUIGroup(string _group)
    {
        activeGroups[GetGroupParent(_group)] = _group;
        OnUIGroupChanged?.Invoke();
    }

    protected abstract void RefreshUIGroup();

    protected override void OnEnable()
    {
        RefreshUIGroup();
        OnUIGroupChanged += RefreshUIGroup;
    }

    protected override void OnDisable() => OnUIGroupChanged -= RefreshUIGroup;

    /// <summary>"A/B/C" has the parent "A/B/"; names without a slash are all siblings.</summary>
    static string GetGroupParent(string group) => string.Concat(group.Split('/', StringSplitOptions.RemoveEmptyEntries).SkipLast(1).Select(part => part + "/"));

    [BeforeFirstScene]
    static void Reset()
    {
        activeGroups.Clear();
        OnUIGroupChanged = null;
    }
}
