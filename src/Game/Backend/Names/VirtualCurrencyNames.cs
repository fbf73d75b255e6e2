namespace Lumavale.Backend;

/// <summary>The codes of coins (<see cref="Cash"/>), stars and the hard currency (<see cref="Gems"/>).</summary>
public static class VirtualCurrencyNames
{
    public const string Cash = "CN";
    public const string Stars = "ST";
    public const string Gems = "GM";
}
