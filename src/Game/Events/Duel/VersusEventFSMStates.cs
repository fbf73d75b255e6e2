using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The duel's screens as states of the hub: the cake table, and the prize.</summary>
public static class VersusEventFSMStates
{
    public const string Main = "VersusEventMainState", Giftbox = "VersusEventGiftboxState";

    static StateMachine Hub => FSM_HubWorld.FSM;

    static VersusEventScriptable Duel => VersusEventScriptable.Current;

    [FSMContructor(callOrder: 2)]
    static void SetupFSM(StateMachineConstructor root)
    {
        ContestStates.AddPanelState(Main, () => Duel.DownloadedTheme?.MainPanelID, isAlone: true);
        FSM_HubWorld.AddAsyncState(Giftbox, GiftboxOnEnter);
        Hub.AddTransition(Main, Giftbox).AddTransition(Giftbox, Main)
            .AddTransition(Main, HubStates.HubWorldPregame).AddTransition(Main, HubStates.EndlessModeStarted);
        FSM_Match3.AddEORSequence(order: 1, () => RealtimeEventService.Find<VersusEventScriptable>()?.RunEORSequence() ?? Task.FromResult(false));
    }

    static async Task GiftboxOnEnter()
    {
        if (Duel is { DownloadedTheme: { } theme, EventState: IVersusEvent.EventStates.Claim })
            await ContestStates.PresentPrize(theme.GiftboxPanelID, Duel.reward, Duel.ClaimVersusRewards);
        if (Hub.IsInState(Giftbox)) Hub.ChangeState(Main);
    }
}
