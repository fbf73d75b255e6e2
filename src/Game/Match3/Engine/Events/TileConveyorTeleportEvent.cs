namespace Lumavale.Match3;

public readonly record struct TileConveyorTeleportEvent;
