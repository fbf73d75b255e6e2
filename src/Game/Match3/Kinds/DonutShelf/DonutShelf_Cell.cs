namespace Lumavale.Match3;

/// <summary>The part of a shelf under one donut. The cell that owns the shelf also keeps its drawing, which copies of the board share.</summary>
public class DonutShelf_Cell(
    BaseCellArchetype kind,
    CellPosition position,
    List<CellPosition>? cellShelfPositions,
    BoardSize size,
    Direction gravity,
    int health,
    LevelCell entry = default) : Cell(kind, position, size, gravity, health, entry)
{
    DonutShake shake = new();
    Tween donutStandShakeTween;

    /// <summary>All cells of the shelf, which share this list; the first one owns the shelf. Null for a cell that was not made by donuts.</summary>
    public List<CellPosition>? CellShelfPositions { get; } = cellShelfPositions;

    public CellPosition? OwningCellPosition => CellShelfPositions?[0];

    public TileMap? TileMap { get; private set; }

    /// <summary>Keeps the shelf's drawing, unless there is one already.</summary>
    public void SetTileMap(TileMap tilemap) => TileMap ??= tilemap;

    public void SetTileMapShakeParams(DonutShake settings) => shake = settings;

    public void ShakeDonutStand()
    {
        if (!TileMap.Exists()) return;
        // A shake ends where it began, so the shelf never drifts.
        donutStandShakeTween.Kill(complete: true);
        donutStandShakeTween = TileMap.Object.ShakePosition(shake.Duration, new(shake.Strength), shake.Vibrato, shake.Randomness, shake.FadeOut);
    }

    public void ClearTileMap()
    {
        TileMap?.Object.Destroy();
        TileMap = null;
    }
}
