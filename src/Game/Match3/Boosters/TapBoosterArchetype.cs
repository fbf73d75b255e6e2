namespace Lumavale.Match3;

/// <summary>
/// A booster that acts where the player taps the board. With its first hit it is used up, even if the level is left before the end. A use that ends without a
/// hit costs nothing.
/// </summary>
public abstract class TapBoosterArchetype : BoosterArchetype
{
    public sealed override async Task<bool> ApplyBooster(BoardPosition position, BoardController boardController, CancellationToken cancellation)
    {
        if (!IsTarget(position, boardController)) return false;
        var boardUI = Service.TryGet<IMatch3Service>()?.BoardUI ?? throw new InvalidOperationException("Match3Service is null");
        var use = new BoosterUse(BoosterType, position, boardController, boardUI, cancellation);
        BoosterActive = true;
        try
        {
            EventManager.Fire(this, new M3_Play_BoosterBoardTapEvent(BoosterType));
            await Run(use);
        }
        finally
        {
            use.End();
            BoosterActive = false;
            if (use.HasHit) EventManager.Fire(this, new M3_Play_BoosterAppliedEvent(BoosterType));
        }
        return true;
    }

    /// <summary>True when the booster would hit something.</summary>
    protected abstract bool IsTarget(BoardPosition position, BoardController boardController);

    /// <summary>Shows the use and does the damage.</summary>
    protected abstract Task Run(BoosterUse use);
}
