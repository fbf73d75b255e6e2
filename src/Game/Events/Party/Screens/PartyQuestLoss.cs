using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>The place in the competition that giving up would cost. Giving up leads to the lake, not to the next try.</summary>
public sealed class PartyQuestLoss : LossBlock
{
    public required UILocLabelTextMesh ProgressLabel { get; set; }

    public override LossKind Kind => LossKind.PartyQuest;

    static PartyQuestScriptable? AtStake => RealtimeEventService.Find<PartyQuestScriptable>() is { WasInCompetition: true } quest ? quest : null;

    public override LocSubstring? TryShow()
    {
        if (AtStake is not { } quest) return null;
        ProgressLabel.SetTextDirectly($"{quest.TypedPlayerEventData.Stage}/{quest.StageCount}");
        return new LocID("Lose_PartyQuest");
    }

    public override bool GiveUp()
    {
        var quest = AtStake;
        quest?.QuitCompetition();
        return quest != null;
    }
}
