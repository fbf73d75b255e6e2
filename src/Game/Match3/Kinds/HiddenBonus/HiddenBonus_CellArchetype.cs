namespace Lumavale.Match3;

/// <summary>A hidden collectable that leaves power-ups, which go off at once.</summary>
public class HiddenBonus_CellArchetype : HiddenCollectable_CellArchetype
{
    public TileFactory[] SpawnBombs { get; set; } = [];
}
