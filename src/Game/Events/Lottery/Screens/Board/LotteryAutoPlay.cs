using Lumavale.Match3.View;

namespace Lumavale.Events;

/// <summary>Leads an unattended game through the board's tutorial and out again.</summary>
public sealed class LotteryAutoPlay : AIAutoPressButton
{
    public override bool TryActivate() => Get<PNL_LotteryEventMain>()!.AI_AutoPlay();
}
