using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

public abstract class CellFactory : BaseFactory
{
    BaseCellArchetype? cellArchetype;

    /// <summary>The kind of the cells made here; reading it before it is set is an error.</summary>
    [AllowNull]
    public BaseCellArchetype CellArchetype
    {
        get => cellArchetype
            ?? throw new InvalidOperationException($"Cell Archetype has not been set on cell factory ({this})");
        set => cellArchetype = value;
    }

    public override BaseArchetype Archetype => CellArchetype;

    /// <summary>How large the cell of this entry will be.</summary>
    public virtual BoardSize GetSize(LevelCell entry) => BoardSize.One;

    /// <summary>Makes a cell for the position; the caller puts it on the board.</summary>
    public abstract Cell CreateCell(CellPosition position, LevelCell entry = default);
}
