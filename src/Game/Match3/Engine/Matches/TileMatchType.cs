/*
 * Labels a match by the shape its tiles form, for TileMatch to carry.
 */
namespace Lumavale.Match3;

public enum TileMatchType { Box = 0, HorizontalRow = 1, VerticalRow = 2, MultiRow = 3 }
