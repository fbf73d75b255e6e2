using Lumavale.Framework;
using Lumavale.Meta;
using Lumavale.Screens.Hub;

namespace Lumavale.Samples;

/// <summary>Samples of the endless mode. They join the running week, and show the backend's own rivals.</summary>
static class EndlessSamples
{
    static EndlessModeService Endless => Service.Get<EndlessModeService>();

    [Sample("EndlessModeLeaderboard")]
    static Task Running(PNL_EndlessModeLeaderboard panel) => Endless.StartEndlessMode();

    // This panel shows the places of the running week as the final ones.
    [Sample("EndlessModeLeaderboardClaim")]
    static Task Ended(PNL_EndlessModeLeaderboard panel) => Endless.StartEndlessMode();

    [Sample("EndlessModeStarted")]
    static Task Invitation(PNL_EndlessModeStarted panel) => Endless.RefreshLeaderboard();

    [Sample("EndlessModeRewards")]
    static void FirstPrize(PNL_EndlessModeRewards panel) => panel.SetRewardItemID("EM_Bundle_0");
}
