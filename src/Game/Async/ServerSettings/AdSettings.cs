namespace Lumavale.Async;

/// <summary>A part of the server's document that the game doesn't use. The limits of its adverts stand in <c>content/ads</c>.</summary>
public sealed class AdSettings
{
    public string[] InterstitialExcludedCountries = [];
    public int DaysFromUserCreationTriggeringInterstitials = 5;
    public int MinCoinTokensPurchasedToDisableInterstitials = 2000;
    public InterstitialAdCooldowns? InterstitialAdCooldownControlVariant;
    public InterstitialAdCooldownVariants[]? InterstitialAdCooldownVariants;
}

public sealed class InterstitialAdCooldownVariants
{
    public string VariantName = "";
    public InterstitialAdCooldowns? Cooldowns;
}

public sealed class InterstitialAdCooldowns
{
    public InterstitialAdCooldown[]? cooldowns;

    public sealed class InterstitialAdCooldown
    {
        public int startLevel;
        public int cooldownSeconds;
    }
}
