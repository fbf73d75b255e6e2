namespace Lumavale.Match3;

/// <summary>A booster that the player holds in the hand and uses on a position of the board.</summary>
public abstract class BoosterArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The booster's id.</summary>
    public abstract string BoosterType { get; }

    public abstract bool BoosterUnlocked { get; }

    public abstract int BoosterUnlockedLevel { get; }

    /// <summary>It makes any two neighbours change places; power-ups don't combine then.</summary>
    public virtual bool SwapsAnything => false;

    /// <summary>The booster is being used; the board takes no other input meanwhile.</summary>
    public bool BoosterActive { get; set; }

    public void Init() => BoosterActive = false;

    public abstract void OnLevelStart();

    /// <summary>True when the booster was used up.</summary>
    public abstract Task<bool> ApplyBooster(BoardPosition position, BoardController boardController, CancellationToken cancellation);
}
