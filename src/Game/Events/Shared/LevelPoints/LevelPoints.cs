using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>Tells when a level counts for an event, and by what its points are multiplied.</summary>
public static class LevelPoints
{
    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    /// <summary>True while the player plays a level. False during the bonus that follows a win.</summary>
    public static bool Match3GameActive() =>
        Match3.BoardController?.GameState == Match3GameState.InProgress && FSM_Match3.FSM.IsInState(Match3States.PlayLevel);

    public static int MultiplierOf(Match3LevelDifficulty difficulty) => Match3.Match3Settings.GetDifficultySettings(difficulty).RewardMultiplier;
}
