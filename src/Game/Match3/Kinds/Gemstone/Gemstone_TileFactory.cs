namespace Lumavale.Match3;

/// <summary>The starting health is the number of layers: the gem, and the rock around it.</summary>
public class Gemstone_TileFactory : Standard_TileFactory;
