using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>The points collected in the level, which would be lost with it.</summary>
public sealed class CascadePointsLoss : LossBlock
{
    public required UIImage cascadeEventIcon;
    public required TextLabel cascadeLoseLabel;

    public override LossKind Kind => LossKind.CascadePoints;

    public override LocSubstring? TryShow()
    {
        if (CascadeEventScriptable.Running is not { TemporaryScoreCounter: > 0 } cascade) return null;
        cascadeEventIcon.Picture = cascade.GetCurrentEventData().eventIcon;
        cascadeLoseLabel.Text = $"x{cascade.TemporaryScoreCounter}";
        return cascade.ByTarget<LocID>("Lose_Diamonds", "Lose_Planes");
    }
}
