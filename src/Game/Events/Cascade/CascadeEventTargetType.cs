namespace Lumavale.Events;

/// <summary>What one cascade counts: blue pieces that are cleared, or paper planes that are made. Stored as its number.</summary>
public enum CascadeEventTargetType { BlueDiamondTile, HomingTile }
