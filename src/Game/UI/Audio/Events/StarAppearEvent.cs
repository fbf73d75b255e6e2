namespace Lumavale.UI;

/// <summary>A star sets out on its flight.</summary>
public readonly record struct StarAppearEvent;
