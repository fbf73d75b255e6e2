namespace Lumavale.Backend;

/// <summary>Holds writes back until they fit the backend's limits, but by no more than eight seconds for each limit. It goes by the frames' time, which can't jump.</summary>
public static class PlayFabRateLimiter
{
    /// <summary>All saves count as <c>EntityProfileUpdate</c>.</summary>
    public enum ApiCallType { EntityProfileUpdate, PlayerDataUpdate, CharacterDataUpdate }

    const float LongestWait = 8, Margin = 1, Hour = 3600; // in seconds

    /// <summary>The periods, with the calls allowed in each by <see cref="ApiCallType"/>.</summary>
    static readonly (string Name, float Seconds, int[] Allowed)[] periods =
        [("15 seconds", 15, [8, 8, 4]), ("5 minutes", 300, [45, 140, 28]), ("1 hour", Hour, [850, 1750, 55])];

    static readonly Dictionary<ApiCallType, List<double>> apiCalls = [];

    public static bool RateLimiterEnabled { get; set; } = true;

    /// <summary>Completes when the call may be made, and counts it.</summary>
    public static async Task WaitPlayFabReadyAsync(ApiCallType callType)
    {
        if (!RateLimiterEnabled) return;
        var calls = apiCalls.GetOrAdd(callType);
        calls.RemoveAll(time => time < Time.UnscaledNow - Hour);
        foreach (var (name, seconds, allowed) in periods)
        {
            double cutoff = Time.UnscaledNow - seconds;
            if (calls.Count(time => time > cutoff) < allowed[(int)callType]) continue;
            float wait = (float)(calls.Find(time => time >= cutoff) - cutoff + Margin);
            if (wait > LongestWait)
            {
                EngineLog.Error($"PlayFab call rate exceeded for call type {callType} in period({name}), "
                    + $"max allowed wait time ({LongestWait}s) exceeded, needed to wait {TimeSpan.FromSeconds(wait)}");
                wait = LongestWait;
            }
            EngineLog.Warning($"PlayFab call rate exceeded for call type {callType} in period ({name}), waiting: {TimeSpan.FromSeconds(wait)}");
            await Wait.RealSeconds(wait);
        }
        calls.Add(Time.UnscaledNow);
    }

    [BeforeFirstScene]
    public static void Init()
    {
        apiCalls.Clear();
        RateLimiterEnabled = true;
    }
}
