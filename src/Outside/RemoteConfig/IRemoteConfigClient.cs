namespace Lumavale.Outside.RemoteConfig;

/// <summary>Brings the values that operators have set for this player. A call that fails throws an <see cref="IOException"/>.</summary>
public interface IRemoteConfigClient
{
    /// <summary>The values that were activated last, also in an earlier run.</summary>
    IReadOnlyDictionary<string, string> Values { get; }

    bool LastFetchSucceeded { get; }

    Task EnsureInitialised();

    /// <summary>Sets the value for a key that has no remote one.</summary>
    void SetDefault(string key, string value);

    (string Text, ValueSource Source) GetValue(string key);

    /// <summary>Fetches the values, unless the last ones are younger than <paramref name="cacheExpiration"/>. They count once they are activated.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>Makes the fetched values count; true when they differ from those before.</summary>
    Task<bool> Activate();

    /// <summary>Fetches the values and makes them count; true when they differ from those before.</summary>
    Task<bool> FetchAndActivate();
}
