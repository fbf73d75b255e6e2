namespace Lumavale.Async;

/// <summary>Named sets of remote values that a developer can force on a device.</summary>
public sealed class ABGroupSettings
{
    public List<ABGroup> ABGroups = [];

    public sealed class ABGroup
    {
        public string Name = "";
        public List<GroupParameter> Parameters = [];

        public struct GroupParameter
        {
            public string Key;
            public string Value;
        }
    }
}
