namespace Lumavale.Match3.View;

/// <summary>A coloured box has lost a layer and still stands.</summary>
public readonly record struct ColouredBoxHitEvent;

public readonly record struct ColouredBoxBrokenEvent;
