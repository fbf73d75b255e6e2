namespace Lumavale.UI;

/// <summary>The amount of a reward that isn't timed.</summary>
public readonly record struct StandardInfo(int amount);
