namespace Lumavale.Meta;

/// <summary>Knows the values that are set from outside for groups of players.</summary>
public interface IRemoteConfigService : IService
{
    IReadOnlyDictionary<string, RemoteConfigValue> ConfigValues { get; }
}
