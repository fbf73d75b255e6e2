namespace Lumavale.Outside.Adverts;

/// <summary>
/// Loads and shows adverts. A unit is a place for one advert of one format. Requests return at once; <see cref="Reported"/> tells their results in a later
/// frame.
/// </summary>
public interface IAdMediation
{
    /// <summary>A rewarded advert reports, in this order: displayed, revenue paid, received reward (if it was watched to its end), hidden.</summary>
    event Action<AdReport>? Reported;

    void Initialise(MediationSettings settings);

    void Load(AdFormat format, string unit);

    bool IsReady(AdFormat format, string unit);

    void Show(AdFormat format, string unit, string placement);

    /// <summary>Puts a banner at the bottom of the screen, in the middle.</summary>
    void CreateBanner(string unit, Color background);

    void HideBanner(string unit);

    void DestroyBanner(string unit);

    /// <summary>Lists the settings, the networks and the state of each unit, for developers.</summary>
    string Describe();
}
