namespace Lumavale.Match3.View;

/// <summary>The player sees a bush burst.</summary>
public readonly record struct BushBurstEvent;
