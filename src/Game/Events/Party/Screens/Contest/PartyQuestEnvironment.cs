namespace Lumavale.Events;

/// <summary>The lake with its floating records, behind all screens of a competition.</summary>
public sealed class PartyQuestEnvironment : UIPanel
{
    public static readonly PanelID Id = "PartyQuestLake";

    public required MovementPosition startingPosition;
    /// <summary>One gramophone record for each stage.</summary>
    public required MovementPosition[] movementPositions;
    public required UILocLabelTextMesh PrizeLabel { get; set; }

    public static PartyQuestEnvironment Instance => UIPanelService.GetPanel<PartyQuestEnvironment>(Id);

    public IReadOnlyList<MovementPosition> MovementPositions => movementPositions;

    /// <summary>Number of stages, plus one for the start.</summary>
    public int MovementPositionCount => MovementPositions.Count + 1;

    public MovementPosition GetMovementPosition(int stage) =>
        stage == 0
            ? startingPosition
            : MovementPositions.ElementAtOrDefault(stage - 1) ?? throw new InvalidOperationException($"Invalid movement position {stage}");

    /// <summary>Shows the crowd's way up to this stage: it is lit, and ticked off.</summary>
    public void ShowStage(int stage)
    {
        for (int index = 0; index < MovementPositionCount; index++) GetMovementPosition(index).Show(isReached: index <= stage, hasCrowd: index == stage);
    }

    protected override void OnTurnOn() => PrizeLabel.SetNumber(PartyQuestScriptable.Current.GrandPrizeCoins);
}
