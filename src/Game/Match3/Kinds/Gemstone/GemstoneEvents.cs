namespace Lumavale.Match3.View;

/// <summary>A gemstone has lost its shell.</summary>
public readonly record struct GemstoneCrackedEvent;

/// <summary>A gem leaves its rock.</summary>
public readonly record struct GemstoneFreedEvent;
