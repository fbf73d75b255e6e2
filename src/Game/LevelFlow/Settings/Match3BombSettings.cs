namespace Lumavale.LevelFlow;

public sealed class Match3BombSettings
{
    /// <summary>How far a bomb reaches to each side.</summary>
    public int LargeBombRadius { get; set; } = 2;

    /// <summary>How far two bombs reach together: over any board.</summary>
    public int LargeBombComboRadius { get; set; } = 20;

    /// <summary>How many flyers two homing power-ups send out.</summary>
    public int HomingComboBombCount { get; set; } = 3;
}
