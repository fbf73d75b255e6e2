using Lumavale.Hub;
using Lumavale.Match3;
using Lumavale.Screens.Hub;

namespace Lumavale.LevelFlow;

/// <summary>A player who goes from the hub into a level, and wins or loses it at will.</summary>
public abstract class LevelFlowTest : HubGameTest
{
    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    protected static BoardController Board => Match3.BoardController!;

    protected static void StepUntilState(string state) => StepUntil(() => FSM_Match3.InMatch3 && FSM_Match3.FSM.IsInState(state), 6000);

    protected static void OpenPregame()
    {
        StepUntilIdle();
        Panels.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld).UI_PlayMatch3();
        StepUntilOpen(Match3PanelIDs.PlayPanel);
    }

    protected static void EnterLevel()
    {
        OpenPregame();
        Touch(Match3PanelIDs.PlayPanel, "Start");
        StepUntilPlayable();
    }

    protected static void StepUntilPlayable() =>
        StepUntil(() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel) && Match3.BoardUI?.MoveInputAllowed() == true && Board.BoardState.AtRest, 3000);

    /// <summary>Any move, or the chosen one; it returns in the frame in which the move counts.</summary>
    protected static void Move(Func<List<AIMove>, AIMove>? choose = null)
    {
        StepUntilPlayable();
        var possible = Match3AI.FindAllPossibleMoves(Board);
        int before = Match3.TurnsTaken;
        var move = choose?.Invoke(possible) ?? possible[0];
        if (move.Type == AIMove.MoveType.TapTile) Match3.BoardUI!.SetPendingTap(move.TileA);
        else Match3.BoardUI!.SetPendingSwap(Board.BoardState.Tiles[move.TileA]!, move.TileB);
        StepUntil(() => Match3.TurnsTaken > before, 600);
    }

    /// <summary>Up to the frame in which the win is reported.</summary>
    protected static void Win()
    {
        Move();
        Match3.ToggleAutoWin(true);
        StepUntil(() => Match3.LevelCompleted, 3000);
        Match3.ToggleAutoWin(false);
    }

    protected static void Lose()
    {
        StepUntilPlayable();
        // No cascade of one move may reach the goals.
        foreach (var target in Board.Goals.SelectMany(goal => goal.GetTargets())) target.AddToTargetCount(500, removeFromHiddenCount: false);
        Board.SetRemainingTurns(1);
        Move();
        StepUntilState(Match3States.OutOfMoves);
    }

    protected static void ClaimReward()
    {
        StepUntil(() => Panels.GetPanel(Match3PanelIDs.EORPanel).CurrentState == UIPanel.PanelOnState, 6000);
        Touch(Match3PanelIDs.EORPanel, "Next");
    }
}
