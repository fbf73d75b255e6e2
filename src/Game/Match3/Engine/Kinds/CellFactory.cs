using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

public abstract class CellFactory : BaseFactory
{
    BaseCellArchetype? cellArchetype;

    /// <summary>The kind of the cells made here. Reading it before it is set throws.</summary>
    [AllowNull]
    public BaseCellArchetype CellArchetype
    {
        get => cellArchetype
            ?? throw new InvalidOperationException($"Cell Archetype has not been set on cell factory ({this})");
        set => cellArchetype = value;
    }

    public override BaseArchetype Archetype => CellArchetype;

    /// <summary>The size of the cell that this entry brings.</summary>
    public virtual BoardSize GetSize(LevelCell entry) => BoardSize.One;

    /// <summary>Makes a cell for the position; the caller puts it on the board.</summary>
    public abstract Cell CreateCell(CellPosition position, LevelCell entry = default);
}
