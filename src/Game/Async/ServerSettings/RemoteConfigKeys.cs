namespace Lumavale.Async;

public static class RemoteConfigKeys
{
    /// <summary>The group of players, among those that see different versions, to which this one belongs.</summary>
    public const string SplitTestName = "split_test_name";

    public static IReadOnlyList<string> AllRemoteConfigKeys { get; } = [SplitTestName];
}
