namespace Lumavale.Services;

public readonly record struct AdManagerSettings(string? UserId, bool HasUserConsent);

/// <summary>What <see cref="MaxAdsService"/> is started with.</summary>
public readonly record struct AdServiceSettings(AdManagerSettings ManagerSettings);
