using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>The tier that winning the level would complete.</summary>
public sealed class CascadeProgressLoss : LossBlock
{
    public required UIImage cascadeEventIcon;
    public required TextLabel cascadeLoseRewardProgressLabel;
    public required UI_RewardFlyout cascadeRewardDisplay;

    public override LossKind Kind => LossKind.CascadeProgress;

    public override LocSubstring? TryShow()
    {
        if (CascadeEventScriptable.Running is not { TemporaryScoreCounter: > 0 } cascade) return null;
        var tier = cascade.GetNextReward();
        if (cascade.NewTotalScoreCounter < tier.requiredPointsCumulative) return null;
        cascadeEventIcon.Picture = cascade.GetCurrentEventData().eventIcon;
        cascadeLoseRewardProgressLabel.Text = $"{tier.requiredPoints} / {tier.requiredPoints}";
        tier.ShowOn(cascadeRewardDisplay);
        return cascade.ByTarget<LocID>("Lose_DiamondGift", "Lose_PlaneGift");
    }
}
