using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed class AnalyticsStartup
{
    /// <summary>Without consent the collection stays off, until the game's analytics service has asked the player.</summary>
    public async Task Init(bool consentGiven, string environment)
    {
        // An earlier analytics library may have left its id for this player in the preferences.
        await Reporting.Analytics.Initialise(environment, Preferences.GetString("DDSDK_USER_ID", Device.AdvertisingId));
        if (consentGiven) Reporting.Analytics.StartDataCollection();
    }
}
