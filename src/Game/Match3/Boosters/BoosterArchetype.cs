using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>A booster that the player holds in the hand and uses on the board.</summary>
public abstract class BoosterArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The booster's id.</summary>
    public abstract string BoosterType { get; }

    public bool BoosterUnlocked => Service.Get<IGameMatch3Service>().IsBoosterUnlocked(BoosterType);

    public int BoosterUnlockedLevel => Service.Get<IGameMatch3Service>().GetBoosterUnlockedLevel(BoosterType);

    /// <summary>True when the booster makes any two neighbours change places; power-ups don't combine then.</summary>
    public virtual bool SwapsAnything => false;

    /// <summary>True while the booster is in use; the board takes no other input then.</summary>
    [NotAuthored]
    public bool BoosterActive { get; set; }

    public void Init() => BoosterActive = false;

    /// <summary>Called when play begins, or goes on after a continue.</summary>
    public virtual void OnLevelStart() { }

    /// <summary>Uses the booster. False when it can do nothing at the position; then nothing has happened.</summary>
    public abstract Task<bool> ApplyBooster(BoardPosition position, BoardController boardController, CancellationToken cancellation);
}
