namespace Lumavale.Match3;

/// <summary>Names of the animations that many kinds share. The others are named in the rules of their kind.</summary>
public static class BoardAnimations
{
    /// <summary>The name while no animation runs.</summary>
    public const string None = "None";

    public const string TileSpawned = "TileSpawned";
    public const string TileFall = "TileFall";
    public const string TileLanded = "TileLanded";
    public const string TileMatched = "TileMatched";
    public const string TileDestroyed = "TileDestroyed";
    public const string TileSelected = "TileSelected";
    public const string TileShiftPosition = "TileShiftPosition";
    public const string TileConveyorTeleport = "TileConveyorTeleport";

    /// <summary>A tile has come into play in the cell, or falls on from it.</summary>
    public const string CellFilled = "CellFilled";

    public const string CellDestroyed = "CellDestroyed";

    /// <summary>A piece, or something that it holds, goes to its goal.</summary>
    public const string TileCollected = "TileCollected";
    public const string CellCollected = "CellCollected";
}
