namespace Lumavale.Outside.RemoteConfig;

/// <summary>Brings the values that operators have set for this player. A call that fails throws an <see cref="IOException"/>.</summary>
public interface IRemoteConfigClient
{
    /// <summary>Those that were activated last, also in an earlier run.</summary>
    IReadOnlyDictionary<string, string> Values { get; }

    bool LastFetchSucceeded { get; }

    Task EnsureInitialised();

    /// <summary>True when it has brought values other than those the client had.</summary>
    Task<bool> FetchAndActivate();
}
