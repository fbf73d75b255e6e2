namespace Lumavale.UI;

/// <summary>A flying star lands.</summary>
public readonly record struct StarHitEvent;
