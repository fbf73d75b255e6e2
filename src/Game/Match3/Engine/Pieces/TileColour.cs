namespace Lumavale.Match3;

/// <summary>The real colours are numbered from 0 without a gap, so that they can be counted; Wildcard is none of them.</summary>
public enum TileColour { Red = 0, Green = 1, Blue = 2, Yellow = 3, Pink = 4, Purple = 5, Orange = 6, Wildcard = 99 }
