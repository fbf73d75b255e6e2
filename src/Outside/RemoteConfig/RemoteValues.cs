namespace Lumavale.Outside.RemoteConfig;

/// <summary>The values that the local service hands out: those for everybody, and those of the split test's groups, which override them.</summary>
public sealed class RemoteValues : Asset
{
    public Dictionary<string, string> Values { get; set; } = [];
    public List<Group> SplitTest { get; set; } = [];

    public sealed class Group
    {
        /// <summary>The group's share of all players, in proportion to the other groups.</summary>
        public int Share { get; set; } = 1;
        public Dictionary<string, string> Values { get; set; } = [];
    }

    /// <param name="lot">Any number from 0; the same one always falls into the same group.</param>
    public Dictionary<string, string> For(int lot)
    {
        var values = new Dictionary<string, string>(Values);
        int left = lot % Math.Max(1, SplitTest.Sum(group => group.Share));
        foreach (var group in SplitTest)
        {
            left -= group.Share;
            if (left >= 0) continue;
            foreach (var (key, value) in group.Values) values[key] = value;
            break;
        }
        return values;
    }
}
