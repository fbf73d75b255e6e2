namespace Lumavale.Match3.View;

/// <summary>A bed of petals: the template's first child shows as many layers as are left.</summary>
[NeedsAnimator(States = ["Health_0"], Parameters = ["ObstacleState"])]
public class Petals_CellViewArchetype : Staged_CellViewArchetype<Cell>
{
    /// <summary>Pictures by the number of layers left, from one layer on. With more layers than pictures, the template's own picture stays.</summary>
    public Picture[] HealthSprites { get; set; } = [];

    protected override void OnCellCreated(Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        // Every second bed is mirrored, so that neighbours do not look alike.
        foreach (var sprite in cellView.SceneObject?.GetAllBelow<Sprite>() ?? []) sprite.FlipX = (cell.Position.X + cell.Position.Y) % 2 == 1;
        UpdatePetalSprites(cell, cellView);
    }

    protected override void OnCellDamaged(Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellDamaged(cell, cellView, boardController);
        UpdatePetalSprites(cell, cellView);
    }

    void UpdatePetalSprites(Cell cell, SceneObject_CellViewData cellView)
    {
        if (HealthSprites.ElementAtOrDefault(cell.Health - 1) is { } picture && cellView.SceneObject?.Child(0).Get<Sprite>() is { } bed) bed.Picture = picture;
    }
}
