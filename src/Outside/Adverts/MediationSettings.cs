namespace Lumavale.Outside.Adverts;

/// <param name="HasUserConsent">True when adverts may be chosen by personal data.</param>
public sealed record MediationSettings(string SdkKey, string? UserId, bool HasUserConsent, IReadOnlyList<string> TestDevices, bool VerboseLogging);
