namespace Lumavale.LevelFlow;

/// <summary>The ids of boosters, as settings, events and texts use them.</summary>
public static class BoosterTypes
{
    /// <summary>Held in the hand during a level.</summary>
    public static readonly IReadOnlyList<string> AllBoosterTypes = ["Hammer", "Fireworks", "Arrow", "Glove"];

    /// <summary>Put on the board before a level.</summary>
    public static readonly IReadOnlyList<string> AllPregamePowerupTypes = ["Homing", "Rocket", "Bomb", "DiscoBall"];
}
