namespace Lumavale.Outside.Consent;

/// <summary>Asks the player what the game may do with their data, and keeps the answer. Each task returns the error, or null.</summary>
public interface IConsentPlatform
{
    PrivacyOptionsRequirement PrivacyOptions { get; }

    ConsentChoice Choice { get; }

    bool CanRequestAds { get; }

    bool IsShowingForm { get; }

    /// <summary>Finds out whether this player must be asked.</summary>
    /// <param name="mustAsk">For test devices: true or false replaces the service's answer; null asks the service.</param>
    Task<ConsentError?> Update(bool? mustAsk = null);

    Task<ConsentError?> LoadAndShowConsentFormIfRequired();

    Task<ConsentError?> ShowPrivacyOptionsForm();

    /// <summary>Forgets everything.</summary>
    void Reset();
}
