namespace Lumavale.LevelFlow;

/// <summary>The ids of boosters, as settings, events and texts use them.</summary>
public static class BoosterTypes
{
    /// <summary>Held in the hand during a level.</summary>
    public static readonly IReadOnlyList<string> AllBoosterTypes = ["Hammer", "Fireworks", "Arrow", "Glove"];

    /// <summary>Put on the board before a level.</summary>
    public static readonly IReadOnlyList<string> AllPregamePowerupTypes = ["Homing", "Rocket", "Bomb", "DiscoBall"];

    /// <summary>Where the player's record says whether the booster is unlocked.</summary>
    public static int GetBoosterUnlockPositionInArray(string boosterType) => boosterType switch
    {
        "Glove" => 1,
        "Fireworks" => 2,
        "Arrow" => 3,
        "Bomb" => 4,
        "Rocket" => 5,
        "DiscoBall" => 6,
        _ => 0,
    };
}
