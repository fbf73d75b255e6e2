namespace Lumavale.Meta;

/// <summary>Knows the values that hold for everybody.</summary>
public sealed class RemoteConfigService : IRemoteConfigService
{
    readonly Dictionary<string, RemoteConfigValue> configValues = new() { [RemoteConfigKeys.SplitTestName] = "" };

    public IReadOnlyDictionary<string, RemoteConfigValue> ConfigValues => configValues;
}
