namespace Lumavale.LevelFlow;

/// <summary>The names of the states of <see cref="FSM_Match3"/>.</summary>
public static class Match3States
{
    public const string Match3Pregame = nameof(Match3Pregame);
    public const string LoadLevel = nameof(LoadLevel);
    public const string PlayLevel = nameof(PlayLevel);
    public const string EndOfRound = nameof(EndOfRound);
    public const string OutOfMoves = nameof(OutOfMoves);
    public const string Rewards = nameof(Rewards);
    public const string CheckExitLevel = nameof(CheckExitLevel);
    public const string RestartLevel = nameof(RestartLevel);
    public const string OutOfLives = nameof(OutOfLives);

    /// <summary>The state's payload is the booster's id.</summary>
    public const string PurchaseBooster = nameof(PurchaseBooster);

    /// <summary>The state's payload is the obstacle's <see cref="Match3ObstacleUnlockSettings"/>.</summary>
    public const string ObstacleFTUE = nameof(ObstacleFTUE);
}
