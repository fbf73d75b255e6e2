namespace Lumavale.Events;

/// <summary>The lake with its floating records, behind all screens of a competition.</summary>
public sealed class PartyQuestEnvironment : UIPanel
{
    public static readonly PanelID Id = "PartyQuestLake";

    public required MovementPosition startingPosition;
    /// <summary>One for each stage. The prize waits on the last, however many there are.</summary>
    public required MovementPosition[] movementPositions;
    public required UILocLabelTextMesh PrizeLabel { get; set; }

    public static PartyQuestEnvironment Instance => UIPanelService.GetPanel<PartyQuestEnvironment>(Id);

    public IReadOnlyList<MovementPosition> MovementPositions => movementPositions;

    /// <summary>With the start.</summary>
    public int MovementPositionCount => MovementPositions.Count + 1;

    public MovementPosition GetMovementPosition(int stage) => PositionAt(PlaceOf(stage));

    /// <summary>The crowd stands there: the way so far is lit, and ticked off.</summary>
    public void ShowStage(int stage)
    {
        int here = PlaceOf(stage);
        for (int place = 0; place < MovementPositionCount; place++) PositionAt(place).Show(isReached: place <= here, hasCrowd: place == here);
    }

    protected override void OnTurnOn() => PrizeLabel.SetNumber(PartyQuestScriptable.Current.GrandPrizeCoins);

    MovementPosition PositionAt(int place) =>
        place == 0 ? startingPosition : MovementPositions.ElementAtOrDefault(place - 1) ?? throw new InvalidOperationException($"Invalid movement position {place}");

    int PlaceOf(int stage) => stage >= PartyQuestScriptable.Current.StageCount ? MovementPositions.Count : Math.Min(stage, MovementPositions.Count);
}
