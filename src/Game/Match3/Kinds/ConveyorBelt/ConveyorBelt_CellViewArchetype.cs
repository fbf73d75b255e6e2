namespace Lumavale.Match3.View;

public class ConveyorBelt_CellViewArchetype : Sprite_CellViewArchetype<ConveyorBelt_Cell, SpriteRenderer_CellViewData>
{
    public Picture? UpConveyor { get; set; }

    public Picture? DownConveyor { get; set; }

    public Picture? LeftConveyor { get; set; }

    public Picture? RightConveyor { get; set; }

    protected override Picture? GetSprite(ConveyorBelt_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) => cell.ConveyorDirection switch
    {
        Direction.Up => UpConveyor,
        Direction.Down => DownConveyor,
        Direction.Left => LeftConveyor,
        Direction.Right => RightConveyor,
        var other => throw new InvalidOperationException($"Invalid conveyor direction: {other}"),
    };
}
