namespace Lumavale.Outside.Analytics;

/// <summary>What the social network hears of the game.</summary>
public interface ISocialEvents
{
    bool IsInitialised { get; }

    Task Initialise();

    void LogAppEvent(string name, IReadOnlyDictionary<string, object?>? parameters = null);
}
