namespace Lumavale.Match3.View;

/// <summary>Rails that stand still, and slats between them that slide on with the pieces. Where the way bends, one picture shows both.</summary>
public class ConveyorBelt_CellViewArchetype : Sprite_CellViewArchetype<ConveyorBelt_Cell, ConveyorBelt_CellViewData>
{
    public Picture? UpConveyor { get; set; }

    public Picture? DownConveyor { get; set; }

    public Picture? LeftConveyor { get; set; }

    public Picture? RightConveyor { get; set; }

    /// <summary>Drawn for a belt that comes from the left and turns down.</summary>
    public required Picture Bend { get; set; }

    /// <summary>Drawn for a belt that runs to the right. Its first child slides by one cell and must then look as before.</summary>
    public required SceneObject SlatsTemplate { get; set; }

    protected override Picture? GetSprite(ConveyorBelt_Cell cell, ConveyorBelt_CellViewData cellView, BoardController boardController) =>
        cellView.Slats == null ? Bend : cell.ConveyorDirection switch
        {
            Direction.Up => UpConveyor,
            Direction.Down => DownConveyor,
            Direction.Left => LeftConveyor,
            Direction.Right => RightConveyor,
            var other => throw new InvalidOperationException($"Invalid conveyor direction: {other}"),
        };

    protected override void OnCellCreated(ConveyorBelt_Cell cell, ConveyorBelt_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView is not { SceneObject: { } sceneObject, SpriteRenderer: { } sprite }) return;
        cellView.ShownMoveTick = cell.LastMoveTick;
        float exitRotation = DirectionUtils.DirectionToRotation(cell.ConveyorDirection);
        float arrivalRotation = DirectionUtils.DirectionToRotation(FindArrival(cell, BoardState));
        float turn = exitRotation - arrivalRotation;
        if (turn % 180 != 0)
        {
            sceneObject.LocalRotation = arrivalRotation;
            sprite.FlipY = (turn + 360) % 360 == 90; // the picture shows a turn to the right
            return;
        }
        var bed = SlatsTemplate.Instantiate(sceneObject);
        bed.LocalRotation = exitRotation;
        cellView.Slats = bed.Child(0);
        sprite.Picture = GetSprite(cell, cellView, boardController); // it was drawn as a bend before
    }

    protected override void OnCellTick(ConveyorBelt_Cell cell, ConveyorBelt_CellViewData cellView, BoardController boardController)
    {
        if (cellView.ShownMoveTick == cell.LastMoveTick || cellView.Slats is not { } slats) return;
        cellView.ShownMoveTick = cell.LastMoveTick;
        cellView.ActiveTween.Kill();
        slats.LocalPosition = default;
        cellView.ActiveTween = slats.LocalMoveXTo(1, AnimationSettings.ConveyorBeltMoveTime).Eased(Ease.InOutQuart).Manual();
    }

    /// <summary>The direction in which pieces come onto the belt.</summary>
    static Direction FindArrival(ConveyorBelt_Cell cell, BoardState board)
    {
        foreach (var direction in DirectionUtils.Directions)
        {
            var before = cell.BoardPosition - DirectionUtils.GetDirectionVector(direction);
            var feeder = board.Tiles.Contains(before) ? board.Cells[new CellPosition(before, cell.Position.Layer)] : null;
            if (feeder is ConveyorBeltReceiver_Cell || (feeder is ConveyorBelt_Cell belt && belt.ConveyorDirection == direction)) return direction;
        }
        return cell.ConveyorDirection;
    }
}
