using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>A booster that the player holds in the hand and uses on the board.</summary>
public abstract class BoosterArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The booster's id.</summary>
    public abstract string BoosterType { get; }

    public bool BoosterUnlocked => Service.Get<IGameMatch3Service>().IsBoosterUnlocked(BoosterType);

    public int BoosterUnlockedLevel => Service.Get<IGameMatch3Service>().GetBoosterUnlockedLevel(BoosterType);

    /// <summary>It makes any two neighbours change places; power-ups don't combine then.</summary>
    public virtual bool SwapsAnything => false;

    /// <summary>The booster is being used; the board takes no other input meanwhile.</summary>
    [NotAuthored]
    public bool BoosterActive { get; set; }

    public void Init() => BoosterActive = false;

    /// <summary>Play begins, or goes on after a continue.</summary>
    public virtual void OnLevelStart() { }

    /// <summary>False when the booster can do nothing there; nothing has happened then.</summary>
    public abstract Task<bool> ApplyBooster(BoardPosition position, BoardController boardController, CancellationToken cancellation);
}
