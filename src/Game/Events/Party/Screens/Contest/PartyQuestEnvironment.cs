namespace Lumavale.Events;

/// <summary>The lake with its floating records, behind all screens of a competition.</summary>
public sealed class PartyQuestEnvironment : UIPanel
{
    public static readonly PanelID Id = "PartyQuestLake";

    /// <summary>The start, then one for each stage.</summary>
    public required MovementPosition[] movementPositions;
    public required UILocLabelTextMesh prizeLabel;

    public static PartyQuestEnvironment Instance => UIPanelService.GetPanel<PartyQuestEnvironment>(Id);

    public MovementPosition GetMovementPosition(int stage) =>
        movementPositions.ElementAtOrDefault(stage) ?? throw new InvalidOperationException($"Invalid movement position {stage}");

    /// <summary>The crowd stands there: the way so far is lit, and ticked off.</summary>
    public void ShowStage(int stage)
    {
        foreach (var (index, position) in movementPositions.Index()) position.Show(isReached: index <= stage, hasCrowd: index == stage);
    }

    protected override void OnTurnOn() => prizeLabel.SetNumber(PartyQuestScriptable.Current.GrandPrizeCoins);
}
