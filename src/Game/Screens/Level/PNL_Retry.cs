using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>The level was lost: shows what was missing.</summary>
public sealed class PNL_Retry : UIPanel
{
    /// <summary>So few pieces more, and the player would have won.</summary>
    const int Close = 8;

    public required UIGoalList MissingGoals { get; set; }

    public required UILocLabelTextMesh Message { get; set; }

    public void UI_Retry() => FSM_Match3.StartLevel();

    public void UI_Exit() => FSM_Match3.Leave();

    protected override void OnTurnOn()
    {
        if (Service.TryGet<Match3Service>() is not { BoardController: { } board } match3) return;
        MissingGoals.BindGoals(board, match3.ViewLibrary, onlyMissing: true);
        Message.Set(board.GoalPiecesRemaining <= Close ? "Level_SoClose" : "Level_StillMissing");
    }
}
