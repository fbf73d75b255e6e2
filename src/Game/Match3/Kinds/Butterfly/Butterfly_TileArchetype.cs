namespace Lumavale.Match3;

public class Butterfly_TileArchetype : GravityCollectible_TileArchetype
{
    /// <summary>Seconds before a butterfly climbs.</summary>
    public float PreMoveDelay { get; set; } = 1;
}
