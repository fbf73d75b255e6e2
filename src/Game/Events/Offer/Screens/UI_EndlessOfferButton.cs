using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The balloon on the hub, while there is something to take. It gets a mark when the player hasn't opened the offer for two days.</summary>
public sealed class UI_EndlessOfferButton : Component, IHubWidget
{
    public required TimerDisplay Timer { get; set; }
    public required SceneObject Notifier { get; set; }
    public required UIImage Icon { get; set; }

    public void RefreshEventState()
    {
        var offer = EndlessOfferScriptable.Current;
        if (FSM_HubWorld.InMainMenu) offer?.TryEndEvent();
        Object.SetActive(offer is { IsOnOffer: true });
        if (offer is not { IsOnOffer: true }) return;
        Icon.Picture = OfferLook.Current.Button;
        Timer.SetEndTime(offer.PlayerEventData.EventEndDateTime);
        Notifier.SetActive((RealtimeEventService.CurrentUTCDateTimeInternal - PNL_EndlessOffer.LastOpen).TotalDays > 2);
    }

    public void UI_Press()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        UIButtonClickedEvent.Fire(this, "hubworld", "hub_endlessOffer");
        FSM_HubWorld.FSM.ChangeState(HubStates.EndlessOffer);
    }

    /// <summary>Once in a run of the game, the offer shows itself to a player who comes from a level.</summary>
    [FSMContructor]
    static void JoinTheHub(StateMachineConstructor root) => FSM_HubWorld.AddPopupStep(HubPopupStep.EndlessOffer, () =>
    {
        if (!FSM_HubWorld.FromMatch3 || FSM_HubWorld.HasSeenEndlessOfferThisSession || EndlessOfferScriptable.Current is not { IsOnOffer: true }) return false;
        FSM_HubWorld.FSM.ChangeState(HubStates.EndlessOffer);
        return true;
    });
}
