namespace Lumavale.Outside.Analytics;

/// <summary>Sends the game's events to the social network.</summary>
public interface ISocialEvents
{
    bool IsInitialised { get; }

    Task Initialise();

    void LogAppEvent(string name, IReadOnlyDictionary<string, object?>? parameters = null);
}
