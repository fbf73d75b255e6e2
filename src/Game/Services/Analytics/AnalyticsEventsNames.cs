namespace Lumavale.Services;

public static class AnalyticsEventsNames
{
    public static class FacebookEvents
    {
        /// <summary>Keyed by the number of the level that was won.</summary>
        public static readonly IReadOnlyDictionary<int, string> levelEvents =
            new Dictionary<int, string> { [25] = "fb_mobile_tutorial_completion", [100] = "fb_mobile_level_achieved" };
    }
}
