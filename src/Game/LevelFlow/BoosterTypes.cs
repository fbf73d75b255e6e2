namespace Lumavale.LevelFlow;

/// <summary>The ids of boosters, as settings, events and texts use them.</summary>
public static class BoosterTypes
{
    /// <summary>Held in the hand during a level.</summary>
    public static readonly IReadOnlyList<string> AllBoosterTypes = ["Hammer", "Fireworks", "Arrow", "Glove"];

    /// <summary>Put on the board before a level.</summary>
    public static readonly IReadOnlyList<string> AllPregamePowerupTypes = ["Homing", "Rocket", "Bomb", "DiscoBall"];

    static readonly Dictionary<string, (LocID Title, LocID Body)> texts = new()
    {
        ["Hammer"] = (0x68BB0E6E, 0x0A11C903),
        ["Glove"] = (0x05DBEE31, 0x3C303FA2),
        ["Fireworks"] = (0x31D8EC56, 0x32246F73),
        ["Arrow"] = (0xCED20D97, 0x4FFE3FEA),
        ["Bomb"] = (0x6D24FD3C, 0x05E936E3),
        ["Rocket"] = (0x12EFFE14, 0xF9F89DA5),
        ["DiscoBall"] = (0xF03C3123, 0x17C1A03C),
        ["Homing"] = (0xB343A7CC, 0x2900ED59),
    };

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

    public static LocID GetTitleLocID(string boosterType) => GetTexts(boosterType).Title;

    public static LocID GetBodyLocID(string boosterType) => GetTexts(boosterType).Body;

    static (LocID Title, LocID Body) GetTexts(string boosterType) =>
        texts.TryGetValue(boosterType, out var found) ? found : throw new ArgumentException("Have not set up getting booster loc for: " + boosterType);
}
