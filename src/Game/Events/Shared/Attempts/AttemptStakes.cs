using Lumavale.LevelFlow;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>A row of all that the coming attempt is worth in the events, and what the attempt is called. It fills itself whenever it appears.</summary>
public sealed class AttemptStakes : Component
{
    public required UISlot Stakes { get; set; }
    public required UILocLabelTextMesh titleMessage;

    /// <summary>Returns false when nothing is at stake.</summary>
    public bool Refresh()
    {
        int attempts = Service.Get<GameSpecificMatch3Service>().Match3Api.PlayerData.CurrentMatch3LevelAttempts;
        var difficulty = Service.Get<GameSpecificMatch3LevelService>().GetDifficulty(PNL_BaseMatch3Panel.CurrentLevelNumber);
        // Unlike Any, Count lets every stake show itself.
        bool any = Stakes.Parts<IAttemptStake>().Count(stake => stake.TryShow(difficulty, attempts)) > 0;
        titleMessage.Object.SetActive(any);
        titleMessage.Set(attempts switch { 0 => "Attempt_First", 1 => "Attempt_Second", _ => "Attempt_Later" });
        return any;
    }

    protected override void OnEnable() => Refresh();
}
