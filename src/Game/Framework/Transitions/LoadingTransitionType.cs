namespace Lumavale.Framework;

/// <summary>How a loading transition moves: as a wipe, or as a still of the old screen that dissolves.</summary>
public enum LoadingTransitionType { Default, Rapid }
