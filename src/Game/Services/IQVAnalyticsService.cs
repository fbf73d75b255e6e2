namespace Lumavale.Services;

/// <summary>Reports what players do. Without it, as without the player's consent, nothing is reported.</summary>
public interface IQVAnalyticsService : IService
{
    void FireEvent(string eventName, Dictionary<string, object> parameters, bool logging = false, object? eventContext = null);
}
