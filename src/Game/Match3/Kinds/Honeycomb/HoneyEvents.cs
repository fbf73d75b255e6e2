namespace Lumavale.Match3.View;

/// <summary>A comb was touched; its honey wobbles with it.</summary>
public readonly record struct HoneyJiggleEvent(uint OwningHoneyCombTileId, CancellationToken CancellationToken);

/// <summary>A comb draws in one piece of honey.</summary>
public readonly record struct HoneyHitEvent;

public readonly record struct HoneyDestroyedEvent;
