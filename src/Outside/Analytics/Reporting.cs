namespace Lumavale.Outside.Analytics;

/// <summary>The services that the game reports to. The local ones all write to the <see cref="RecordBook"/>.</summary>
public static class Reporting
{
    public static IAnalytics Analytics { get; set; } = null!;

    public static IAppPlatform AppPlatform { get; set; } = null!;

    public static IAttribution Attribution { get; set; } = null!;

    public static ISubscriptionAnalytics Subscriptions { get; set; } = null!;

    public static ISocialEvents Social { get; set; } = null!;

    [BeforeFirstScene]
    static void Begin()
    {
        var book = new RecordBook();
        Analytics = new LocalAnalytics(book);
        AppPlatform = new LocalAppPlatform(book);
        Attribution = new LocalAttribution(book);
        Subscriptions = new LocalSubscriptionAnalytics(book);
        Social = new LocalSocialEvents(book);
    }
}
