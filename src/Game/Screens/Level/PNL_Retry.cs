namespace Lumavale.Screens.Level;

/// <summary>The level was lost: shows what was missing.</summary>
public sealed class PNL_Retry : UIPanel_Popup
{
    public required UIGoalList MissingGoals { get; set; }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        if (Service.TryGet<Match3Service>() is { BoardController: { } board } match3) MissingGoals.BindGoals(board, match3.ViewLibrary, onlyMissing: true);
    }
}
