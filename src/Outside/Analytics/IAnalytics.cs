namespace Lumavale.Outside.Analytics;

/// <summary>Takes the game's own events. Events before <see cref="StartDataCollection"/> are dropped.</summary>
public interface IAnalytics
{
    string UserId { get; }

    /// <summary>Fails when the service can't be reached.</summary>
    Task Initialise(string environment, string externalUserId);

    void StartDataCollection();

    void CustomData(string eventName, IReadOnlyDictionary<string, object?> parameters);

    void Transaction(AnalyticsTransaction transaction);
}
