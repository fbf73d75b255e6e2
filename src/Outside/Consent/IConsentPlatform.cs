namespace Lumavale.Outside.Consent;

/// <summary>Asks the player what the game may do with their data, and keeps the answer. Each task gives what went wrong, or nothing.</summary>
public interface IConsentPlatform
{
    PrivacyOptionsRequirement PrivacyOptions { get; }

    ConsentChoice Choice { get; }

    bool CanRequestAds { get; }

    bool IsShowingForm { get; }

    /// <summary>Finds out whether this player must be asked.</summary>
    /// <param name="mustAsk">For test devices: what to assume about the player's region.</param>
    Task<ConsentError?> Update(bool? mustAsk = null);

    Task<ConsentError?> LoadAndShowConsentFormIfRequired();

    Task<ConsentError?> ShowPrivacyOptionsForm();

    /// <summary>Forgets everything.</summary>
    void Reset();
}
