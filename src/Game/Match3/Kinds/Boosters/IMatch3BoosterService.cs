namespace Lumavale.Match3;

/// <summary>The boosters that the player holds in the hand.</summary>
public interface IMatch3BoosterService : IService
{
    /// <summary>The id of the one that the next touch of the board uses; empty for none.</summary>
    string EnabledBooster { get; }

    /// <summary>Fails for an id without a booster.</summary>
    BoosterArchetype GetBoosterArchetype(string boosterType);
}
