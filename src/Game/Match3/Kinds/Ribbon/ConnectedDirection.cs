namespace Lumavale.Match3;

/// <summary>A set of sides of a tile. The bits are in the order of <see cref="Direction"/>.</summary>
[Flags]
public enum ConnectedDirection { None = 0, Up = 1, Down = 2, Left = 4, Right = 8 }
