namespace Lumavale.Services;

/// <summary>All that the ground floor needs of analytics: plain events.</summary>
public interface IAnalyticsEvents : IService
{
    /// <param name="parameters">Is filled up with the default parameters, and with those that <see cref="AnalyticsParameterNames.Request"/> asks for.</param>
    /// <param name="logging">Changes nothing.</param>
    /// <param name="eventContext">Handed to those who fill parameters in.</param>
    void FireEvent(string eventName, Dictionary<string, object?> parameters, bool logging = false, object? eventContext = null);
}
