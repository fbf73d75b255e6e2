namespace Lumavale.LevelFlow;

/// <summary>What the player owns of one booster.</summary>
public interface IPlayerBoosterItem
{
    string BoosterID { get; }
    int Count { get; }

    /// <summary>Until when it is free to use; that may be over.</summary>
    DateTime UnlimitedEndDate { get; }

    bool IsUnlimited { get; }
}
