namespace Lumavale.Match3.View;

/// <summary>The helper gets a charge.</summary>
public readonly record struct AssistTileIncrementEvent;

/// <summary>It is full and draws.</summary>
public readonly record struct AssistTileTriggerEvent;

/// <summary>One of its flights sets out.</summary>
public readonly record struct AssistTileTargetEvent;
