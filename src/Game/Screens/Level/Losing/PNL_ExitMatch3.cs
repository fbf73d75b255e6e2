using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>Asks whether the player really wants to leave a level that has begun, and shows what would be lost.</summary>
public sealed class PNL_ExitMatch3 : PNL_BaseM3LoseProgressPanel
{
    public required SceneObject LoseLivesSceneObject, DontLoseLivesSceneObject;

    protected override string ReportedScreenName => "match3_exit";

    public void UI_Continue()
    {
        ReportButton("continue_button");
        FSM_Match3.FSM.ChangeState(Match3States.PlayLevel);
    }

    public void UI_Quit()
    {
        if (TryShowConfirmation()) return;
        EventManager.Fire(this, new M3_QuitLevel());
        ReportButton("quit_button");
        GiveUp("quit_level");
    }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        LoseLivesSceneObject.SetActive(Match3.LifeConsumedForCurrentLevel);
        DontLoseLivesSceneObject.SetActive(!Match3.LifeConsumedForCurrentLevel);
    }

    /// <summary>Closes the popup when pieces that were still falling win the level.</summary>
    protected override void OnUpdate()
    {
        if (Match3.BoardController is { GameState: Match3GameState.GameWon } && FSM_Match3.FSM.IsInState(Match3States.CheckExitLevel))
            FSM_Match3.FSM.ChangeState(Match3States.PlayLevel);
    }
}
