namespace Lumavale.Services;

/// <summary>Something that the game itself gives for a product, and can take back.</summary>
public abstract class RewardBase : Asset
{
    public abstract bool CanApplyReward { get; }

    public abstract bool CanRescindReward { get; }

    public abstract AsyncResult<bool> ApplyReward();

    public abstract AsyncResult<bool> RescindReward();
}
