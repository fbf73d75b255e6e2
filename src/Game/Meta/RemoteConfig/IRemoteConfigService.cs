namespace Lumavale.Meta;

/// <summary>Knows the values that are set from outside for groups of players.</summary>
public interface IRemoteConfigService : IService
{
    IReadOnlyDictionary<string, RemoteConfigValue> ConfigValues { get; }

    string[] SplitTestGroups => [];

    /// <summary>Null when there is no such value, or no service.</summary>
    static RemoteConfigValue? Find(string key) =>
        Service.TryGet<IRemoteConfigService>() is { } service && service.ConfigValues.TryGetValue(key, out var value) ? value : (RemoteConfigValue?)null;
}
