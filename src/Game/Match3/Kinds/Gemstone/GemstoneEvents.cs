namespace Lumavale.Match3.View;

/// <summary>A gemstone has lost its shell.</summary>
public readonly record struct GemstoneCrackedEvent;

/// <summary>A gemstone leaves the board.</summary>
public readonly record struct GemstoneFreedEvent;
