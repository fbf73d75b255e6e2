namespace Lumavale.Match3;

/// <summary>A disco ball begins to turn a piece into a power-up.</summary>
public readonly record struct DiscoBallCreateBombEvent(Tile ReplacedTile, Tile CreatedTile);
