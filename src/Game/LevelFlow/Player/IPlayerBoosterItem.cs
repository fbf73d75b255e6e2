namespace Lumavale.LevelFlow;

/// <summary>What the player owns of one booster.</summary>
public interface IPlayerBoosterItem
{
    string BoosterID { get; }
    int Count { get; }

    /// <summary>The time until which the booster is free to use; it may be past.</summary>
    DateTime UnlimitedEndDate { get; }

    bool IsUnlimited { get; }
}
