namespace Lumavale.Match3;

/// <summary>The starting health is the number of layers: wreath, frame and cameo.</summary>
public class Medallion_TileFactory : Standard_TileFactory;
