namespace Lumavale.Outside.Adverts;

/// <param name="HasUserConsent">Adverts may be chosen by what is known of the player.</param>
public sealed record MediationSettings(string SdkKey, string? UserId, bool HasUserConsent, IReadOnlyList<string> TestDevices, bool VerboseLogging);
