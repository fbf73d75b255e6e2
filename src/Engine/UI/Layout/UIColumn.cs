namespace Lumavale.Engine;

/// <summary>Puts its children below one another, from top to bottom.</summary>
public sealed class UIColumn() : UILine(main: 1);
