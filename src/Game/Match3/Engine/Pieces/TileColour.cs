namespace Lumavale.Match3;

/// <summary>Wildcard stands apart, so that the real colours can be counted from 0.</summary>
public enum TileColour { Red = 0, Green = 1, Blue = 2, Yellow = 3, Pink = 4, Purple = 5, Orange = 6, Wildcard = 99 }
