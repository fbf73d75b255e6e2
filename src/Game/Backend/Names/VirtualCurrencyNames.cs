namespace Lumavale.Backend;

/// <summary>The codes of coins, stars and the hard currency.</summary>
public static class VirtualCurrencyNames
{
    public const string Cash = "CN";
    public const string Stars = "ST";
    public const string Gems = "GM";
}
