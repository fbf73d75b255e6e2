namespace Lumavale.Screens.Hub;

/// <summary>What the currency bar shows. Coins, stars, lives and the avatar have a place on it; the others are only kept.</summary>
public readonly record struct CurrencySettings(bool Coins, bool CoinTokens, bool Stars, bool Lives, bool Medals, bool PlusIconsShowing, bool Avatar)
{
    public static readonly CurrencySettings All = new(Coins: true, CoinTokens: true, Stars: true, Lives: true, Medals: false, PlusIconsShowing: true, Avatar: true);

    public static readonly CurrencySettings None = new() { PlusIconsShowing = true, Avatar = true };
}
