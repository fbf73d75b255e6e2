using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// The parts of a crystal, drawn pointing up. The column has the greatest possible length; what stands out of the rock is what is left of the crystal.
/// </summary>
public sealed class Crystal_TemplateReferences : Component
{
    const int MaxCrystalSize = 12;
    static readonly int grindTrigger = Animator.Hash("Grind");

    /// <summary>The object that is turned to the crystal's direction.</summary>
    public required SceneObject Root { get; set; }

    /// <summary>Its children are the pieces, the tip first.</summary>
    public required SceneObject CrystalContainer { get; set; }

    [NeedsAnimator(Parameters = ["Grind"])]
    public required Animator Animator { get; set; }

    public void OnCreated(Direction direction, int health)
    {
        Root.LocalRotation = DirectionUtils.DirectionToRotation(direction) - 90;
        CrystalContainer.LocalPosition = PlaceOfColumn(health);
        for (int i = 0; i < MaxCrystalSize; i++) CrystalContainer.Child(i).SetActive(i < health);
    }

    /// <summary>The column sinks by one, and its lowest piece is ground away in the rock.</summary>
    public Task OnDamaged(int health, float duration, CancellationToken cancellationToken)
    {
        Animator.SetTrigger(grindTrigger);
        return Tweens.Sequence()
            .Append(CrystalContainer.LocalMoveTo(PlaceOfColumn(health), duration))
            .Join(CrystalContainer.Child(health).ScaleTo(Vector2.UnitX, duration))
            .Wait(cancellationToken);
    }

    static Vector2 PlaceOfColumn(int health) => new(0, health - MaxCrystalSize);
}
