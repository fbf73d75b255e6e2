namespace Lumavale.Services;

/// <summary>What the ad manager and its back end share.</summary>
static class AdsCore
{
    public static ILogger Logger { get; } = new DefaultLogger();

    /// <summary>Logs the error and answers false.</summary>
    public static bool Refuse(object caller, string message)
    {
        Logger.LogError(caller, message);
        return false;
    }
}
