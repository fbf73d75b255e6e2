namespace Lumavale.LevelFlow;

/// <summary>The ids of boosters, as settings, events and texts use them.</summary>
public static class BoosterTypes
{
    /// <summary>The boosters that are used by hand during a level.</summary>
    public static readonly IReadOnlyList<string> AllBoosterTypes = ["Hammer", "Fireworks", "Arrow", "Glove"];

    /// <summary>The power-ups that can be chosen before a level, and then come onto its board.</summary>
    public static readonly IReadOnlyList<string> AllPregamePowerupTypes = ["Homing", "Rocket", "Bomb", "DiscoBall"];

    static readonly Dictionary<string, (LocID Title, LocID Body)> texts = new()
    {
        ["Hammer"] = ("Booster_Hammer_Name", "Booster_Hammer_Help"),
        ["Glove"] = ("Booster_Glove_Name", "Booster_Glove_Help"),
        ["Fireworks"] = ("Booster_Fireworks_Name", "Booster_Fireworks_Help"),
        ["Arrow"] = ("Booster_Arrow_Name", "Booster_Arrow_Help"),
        ["Bomb"] = ("Booster_Bomb_Name", "Booster_Bomb_Help"),
        ["Rocket"] = ("Booster_Rocket_Name", "Booster_Rocket_Help"),
        ["DiscoBall"] = ("Booster_DiscoBall_Name", "Booster_DiscoBall_Help"),
        ["Homing"] = ("Booster_Homing_Name", "Booster_Homing_Help"),
    };

    /// <summary>The booster's index in <see cref="IPlayerMatch3Data.BoostersUnlocked"/>.</summary>
    public static int GetBoosterUnlockPositionInArray(string boosterType) => boosterType switch
    {
        "Glove" => 1,
        "Fireworks" => 2,
        "Arrow" => 3,
        "Bomb" => 4,
        "Rocket" => 5,
        "DiscoBall" => 6,
        _ => 0, // the hammer's; "Homing" has no place of its own
    };

    public static LocID GetTitleLocID(string boosterType) => GetTexts(boosterType).Title;

    public static LocID GetBodyLocID(string boosterType) => GetTexts(boosterType).Body;

    static (LocID Title, LocID Body) GetTexts(string boosterType) =>
        texts.TryGetValue(boosterType, out var found) ? found : throw new ArgumentException("Have not set up getting booster loc for: " + boosterType);
}
