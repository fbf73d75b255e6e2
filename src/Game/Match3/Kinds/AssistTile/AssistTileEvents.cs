namespace Lumavale.Match3.View;

/// <summary>An assist tile gets a charge.</summary>
public readonly record struct AssistTileIncrementEvent;

/// <summary>An assist tile is full, and its bow is drawn.</summary>
public readonly record struct AssistTileTriggerEvent;

/// <summary>An assist tile shoots at one of its targets.</summary>
public readonly record struct AssistTileTargetEvent;
