namespace Lumavale.Outside.RemoteConfig;

/// <summary>Brings the values that operators have set for this player. A call that fails throws an <see cref="IOException"/>.</summary>
public interface IRemoteConfigClient
{
    /// <summary>Those that were activated last, also in an earlier run.</summary>
    IReadOnlyDictionary<string, string> Values { get; }

    bool LastFetchSucceeded { get; }

    Task EnsureInitialised();

    /// <summary>Counts for a key that has no remote value.</summary>
    void SetDefault(string key, string value);

    (string Text, ValueSource Source) GetValue(string key);

    /// <summary>Brings the values, unless the last that were brought are younger than this. They count once they are activated.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>True when the fetched values are others than those the client had.</summary>
    Task<bool> Activate();

    /// <summary>True when it has brought values other than those the client had.</summary>
    Task<bool> FetchAndActivate();
}
