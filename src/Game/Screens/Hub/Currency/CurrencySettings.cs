namespace Lumavale.Screens.Hub;

/// <summary>What the currency bar shows. Only coins, stars, lives and the avatar are on it: the other flags change nothing.</summary>
public readonly record struct CurrencySettings(bool Coins, bool CoinTokens, bool Stars, bool Lives, bool Medals, bool PlusIconsShowing, bool Avatar)
{
    public static readonly CurrencySettings All = new(
        Coins: true, CoinTokens: true, Stars: true, Lives: true, Medals: false, PlusIconsShowing: true, Avatar: true);

    public static readonly CurrencySettings None = new() { PlusIconsShowing = true, Avatar = true };
}
