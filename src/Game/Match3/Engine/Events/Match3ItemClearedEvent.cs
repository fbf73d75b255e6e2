namespace Lumavale.Match3;

/// <summary>A piece counts as cleared; the sender is the tile or cell. <see cref="ItemId"/> is the name of its kind.</summary>
public readonly record struct Match3ItemClearedEvent(string ItemId);
