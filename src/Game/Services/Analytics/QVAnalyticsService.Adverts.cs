/*
 * Turns the mediation service's reports into events for the app platform and, for paid revenue,
 * into a revenue record for attribution. InitEssentials calls FirebaseAdRevenueTracking after the
 * consent step, so reports raised earlier are not seen here.
 */
using Lumavale.Outside.Adverts;
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

// Reports what adverts earn. It listens to the mediation service itself, so it doesn't matter who has shown them.
public sealed partial class QVAnalyticsService
{
    /// <summary>
    /// Each call adds another handler, so a second call on the same mediation service would count
    /// the adverts twice.
    /// </summary>
    static void FirebaseAdRevenueTracking() => LocalAdMediation.Current.Reported += report =>
    {
        // Paid app-open adverts match neither branch and are left out.
        if (report is { Signal: AdSignal.RevenuePaid, Format: not AdFormat.AppOpen }) OnAdRevenuePaidEvent(report);
        else if (report.Signal == AdSignal.ReceivedReward) RewardedOnOnAdReceivedRewardEvent(report);
    };

    static void OnAdRevenuePaidEvent(AdReport advert)
    {
        LogAdvert("ad_impression", advert);
        Reporting.Attribution.TrackAdRevenue("applovin_max_sdk", advert.Revenue, "USD", advert.Network, advert.Unit, advert.Placement);
    }

    static void RewardedOnOnAdReceivedRewardEvent(AdReport advert) => LogAdvert("ad_reward", advert);

    static void LogAdvert(string eventName, AdReport advert) => Reporting.AppPlatform.LogEvent(eventName, new Dictionary<string, object?>
    {
        ["ad_platform"] = "AppLovin",
        ["ad_source"] = advert.Network,
        ["ad_unit_name"] = advert.Unit,
        ["ad_format"] = advert.Format.ToString(),
        ["value"] = advert.Revenue,
        ["currency"] = "USD",
    });
}
