namespace Lumavale.Match3;

/// <summary>A curtain over a rectangle of the board; pieces of its colour, cleared anywhere, wear it down.</summary>
public class Curtain_Cell : Cell
{
    public Curtain_Cell(BaseCellArchetype kind, CellPosition position, Direction gravity, LevelCell entry)
        : base(kind, position, size: new(entry.GetParameter<int>(2), entry.GetParameter<int>(3)), gravity, health: entry.GetParameter<int>(1), entry) =>
        CellColour = entry.GetParameter<TileColour>(0);

    public TileColour CellColour { get; }

    public List<uint> LockedTileIds { get; private set; } = [];

    public override Cell Clone()
    {
        var copy = (Curtain_Cell)base.Clone();
        copy.LockedTileIds = [.. LockedTileIds];
        return copy;
    }
}
