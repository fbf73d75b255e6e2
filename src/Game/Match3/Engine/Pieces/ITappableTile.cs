namespace Lumavale.Match3;

/// <summary>Marks the tiles that the player can set off by a tap.</summary>
public interface ITappableTile;
