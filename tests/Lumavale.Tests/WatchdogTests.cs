using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Events;
using Lumavale.Framework;
using Lumavale.Playtests;
using Lumavale.Screens.Hub;

namespace Lumavale.Tests;

/// <summary>A run without findings says something only if the watchdogs bark.</summary>
public class WatchdogTests : PlayerGameTest
{
    static readonly List<byte[]> leaked = [];

    static readonly Dictionary<string, (int Visits, Action Harm)> harms = new()
    {
        ["An error in the log: Oops"] = (1, () => EngineLog.Error("Oops")),
        ["nothing to press"] = (6, () => UIEvents.Block()),
        ["Coins: the game has 7, the backend 1500"] = (1, () => PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, 7)),
        ["booster_hammer: the game has 0, the backend 1"] = (1, () => Prepare(player => player.Inventory.Give("booster_hammer"))),
        ["StartedEvents: the game has 7"] = (1, () => RealtimeEventService.Instance!.RealtimeEvents[0].PlayerEventData.StartedEvents = 7),
        ["has shown 1 qv_coins_pack_1, and the backend has not given it"] = (1, () => HubWorldFlyouts.Instance.ShowBundle("qv_coins_pack_1", previousCash: 0).Forget("A gift from nobody")),
        ["has shown 5 lives, and the backend has not given it"] = (1, () => PNL_Currency.Instance.ShowLivesGain(isInfinite: false, 5, default, default, speed: 1).Forget("Lives from nobody")),
        ["GrantItemDirectly has given 50 CN twice"] = (1, GiveTwiceTheAmountShown),
        ["Memory keeps growing"] = (21, () => leaked.Add(new byte[2 << 20])),
        [", 25 objects"] = (21, LeaveObjects),
    };

    public static TheoryData<string> Findings => [.. harms.Keys];

    [Theory, MemberData(nameof(Findings))]
    public void Harm_is_found(string finding)
    {
        Start(level: 3);
        using var test = new Playtest(new Vandal(harms[finding].Visits, harms[finding].Harm));
        for (; !test.IsOver; test.AfterFrame()) Step();
        TakeErrors();
        leaked.Clear();
        Assert.Contains(test.Findings, found => found.Contains(finding));
    }

    static void GiveTwiceTheAmountShown()
    {
        EventManager.Fire(Player, new RewardComesHomeEvent(PNL_Currency.Coins, 50));
        Player.GrantItemDirectlyAsync(ServerService.GetCatalogItemForce("gift_coins")).Forget("A hundred for fifty");
    }

    static void LeaveObjects()
    {
        for (int i = 0; i < 25; i++) _ = new SceneObject("Left behind", PNL_Currency.Instance.Object);
    }

    /// <summary>Comes to the hub, does harm, and waits.</summary>
    sealed class Vandal(int visits, Action harm) : IRobot
    {
        public IEnumerable<int> Play(Playtest test)
        {
            for (int visit = 0; visit < visits; visit++)
            {
                yield return 2 * Playtest.FramesASecond;
                FSM_HubWorld.FSM.ChangeState(HubStates.Settings);
                yield return Playtest.FramesASecond;
                FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
                yield return Playtest.FramesASecond;
                harm();
                yield return RestWatchdog.RestFrames;
            }
        }
    }
}
