namespace Lumavale.Match3;

public class GravityCollectableComplex_TileFactory : Standard_TileFactory;
