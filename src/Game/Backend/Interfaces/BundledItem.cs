namespace Lumavale.Backend;

/// <param name="Id">Of an item, or the code of a currency.</param>
public readonly record struct BundledItem(string Id, int Quantity);
