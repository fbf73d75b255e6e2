namespace Lumavale.Backend;

/// <param name="Id">The id of an item, or the code of a currency.</param>
public readonly record struct BundledItem(string Id, int Quantity);
