namespace Lumavale.Screens.Level;

/// <summary>The screen around the board: the moves that are left, the goals, and the boosters that the player can take into the hand.</summary>
public sealed class PNL_Match3 : UIPanel
{
    BoardController? board;
    int shownTurns = -1;

    public required TextLabel TurnsRemaining { get; set; }

    public required UIGoalList GoalList { get; set; }

    protected override void OnInit()
    {
        EventManager.Listen<LevelStartedEvent>(ShowLevel);
        ShowLevel();
    }

    void ShowLevel()
    {
        if (Service.Get<Match3Service>() is not { BoardController: { } controller } match3) return;
        board = controller;
        GoalList.BindGoals(board, match3.ViewLibrary);
        match3.SetGoalUI(GoalList);
        board.OnTick += ShowTurns;
        ShowTurns();
    }

    void ShowTurns()
    {
        if (board == null || board.TurnsRemaining == shownTurns) return;
        shownTurns = board.TurnsRemaining;
        TurnsRemaining.Text = shownTurns == int.MaxValue ? "∞" : $"{Math.Max(0, shownTurns)}";
    }
}
