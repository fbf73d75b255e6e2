using Lumavale.Match3;

namespace Lumavale.Tutorial;

/// <summary>
/// Follows a <see cref="BoosterUse_FTUEStep"/>, and waits until the booster has done its work. It would be paid for at that moment, but is free while
/// the lesson is still running. Outside the lessons on the four boosters this step waits for nothing.
/// </summary>
public sealed class WaitCustomTrigger_FTUEStep : FTUEStep
{
    protected override async Task Run(CancellationToken token)
    {
        if (CurrentFTUESection is not (FTUESectionId.HammerUse or FTUESectionId.FireworkUse or FTUESectionId.ArrowUse or FTUESectionId.GloveUse)) return;
        bool hasTriggered = false;
        EventManager.Listen<M3_Play_BoosterAppliedEvent>(OnApplied);
        try { await Wait.Until(() => hasTriggered, token); }
        finally { EventManager.RemoveListener<M3_Play_BoosterAppliedEvent>(OnApplied); }

        void OnApplied(object sender, M3_Play_BoosterAppliedEvent use) => hasTriggered = true;
    }
}
