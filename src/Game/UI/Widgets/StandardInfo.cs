namespace Lumavale.UI;

/// <summary>How many there are of a reward that isn't timed.</summary>
public readonly record struct StandardInfo(int amount);
