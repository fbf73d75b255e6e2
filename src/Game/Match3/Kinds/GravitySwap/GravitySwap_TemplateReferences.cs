namespace Lumavale.Match3.View;

/// <summary>The parts of a gravity switch.</summary>
public sealed class GravitySwap_TemplateReferences : Component
{
    [NeedsAnimator(States = ["Shines"], Parameters = ["On"])]
    public required Animator Animator { get; set; }

    /// <summary>The object that is turned until its own "down" is the switch's direction. The animator pushes the arrows that way.</summary>
    public required SceneObject Pointer { get; set; }

    public required Sprite Arrow { get; set; }

    public required Sprite LitArrow { get; set; }

    /// <summary>
    /// A picture for each <see cref="Direction"/>, in the order of their numbers. The pictures are not turned, so that the light always comes from the same
    /// side.
    /// </summary>
    public required Picture[] Arrows { get; set; }

    /// <inheritdoc cref="Arrows"/>
    public required Picture[] LitArrows { get; set; }

    public void Point(Direction direction)
    {
        Pointer.LocalRotation = DirectionUtils.DirectionToRotation(direction) - DirectionUtils.DirectionToRotation(Direction.Down);
        Arrow.Object.LocalRotation = LitArrow.Object.LocalRotation = -Pointer.LocalRotation;
        Arrow.Picture = Arrows[(int)direction];
        LitArrow.Picture = LitArrows[(int)direction];
    }
}
