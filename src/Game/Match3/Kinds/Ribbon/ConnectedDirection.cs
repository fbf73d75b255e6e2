namespace Lumavale.Match3;

[Flags]
public enum ConnectedDirection { None = 0, Up = 1, Down = 2, Left = 4, Right = 8 }
