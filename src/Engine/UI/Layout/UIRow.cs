namespace Lumavale.Engine;

/// <summary>Puts its children side by side, from left to right.</summary>
public sealed class UIRow() : UILine(main: 0);
