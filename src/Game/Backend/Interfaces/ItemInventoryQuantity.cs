/*
 * Pairs an owned item with the number of uses to take from it.
 */
namespace Lumavale.Backend;

public readonly record struct ItemInventoryQuantity(int Count, IInventoryItem Item);
