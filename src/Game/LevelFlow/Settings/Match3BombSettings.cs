namespace Lumavale.LevelFlow;

public sealed class Match3BombSettings
{
    /// <summary>Number of cells that a bomb reaches to each side.</summary>
    public int LargeBombRadius { get; set; } = 2;

    /// <summary>Number of cells that two combined bombs reach to each side: more than any board has.</summary>
    public int LargeBombComboRadius { get; set; } = 20;

    /// <summary>Number of flyers that two combined homing power-ups send out.</summary>
    public int HomingComboBombCount { get; set; } = 3;
}
