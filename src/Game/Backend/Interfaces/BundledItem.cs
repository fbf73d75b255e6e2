namespace Lumavale.Backend;

/// <param name="Id">Of an item, or the code of a currency.</param>
public sealed record BundledItem(string Id, int Quantity);
