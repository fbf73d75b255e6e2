/*
 * Polls the duel's state and leader and redraws the hub button when they differ from the pair
 * drawn last. OnUpdate does the comparing, at most once in each interval, and
 * RefreshButtonEventState stores the new pair and draws from it. A press leads to the duel's main
 * screen.
 */
using Lumavale.Screens.Hub;
using static Lumavale.Events.IVersusEvent;

namespace Lumavale.Events;

/// <summary>The duel on the hub. It follows the duel's state by itself, since that changes with the clock.</summary>
public sealed class UI_VersusEventButton : Component, IRemoteEventButton
{
    const float SecondsBetweenLooks = .25f;

    public required UILocLabelBase placementLabel;
    public required TimerDisplay eventTimer;
    public required SceneObject PlacementContainer { get; set; }
    public required SceneObject cooldownContainer, notification;
    [NeedsAnimator(Parameters = ["Animated"])]
    public required Animator animator;

    (EventStates State, bool IsBehind) shownStanding;
    double nextLook;

    public bool ShowEventButton => Duel.EventState != EventStates.Disabled;

    static VersusEventScriptable Duel => VersusEventScriptable.Current;

    public void Initialise() { }

    public void RefreshButtonEventState()
    {
        // Stored before drawing, so that OnUpdate compares with what is really on the button.
        shownStanding = (Duel.EventState, Duel.IsAIWinning);
        var (state, isBehind) = shownStanding;
        PlacementContainer.SetActive(state is EventStates.Claim or EventStates.Lost or EventStates.Active);
        placementLabel.SetNumber(isBehind ? 2 : 1);
        notification.SetActive(state is EventStates.CanStart or EventStates.Claim);
        cooldownContainer.SetActive(state == EventStates.Cooldown);
        animator.SetBool("Animated", state != EventStates.Cooldown);
        if (state == EventStates.Active) eventTimer.SetDuration(Duel.CurrentCompetitionTimeRemaining);
        else
        {
            // Lost has no text of its own and shares the last one with ShouldEnd and Disabled.
            eventTimer.SetTextDirectly(new LocID(state switch
            {
                EventStates.CanStart => "Start",
                EventStates.Claim => "Claim",
                EventStates.Cooldown => "Duel_Button",
                _ => "Countdown_Finished",
            }));
        }
    }

    public void UI_Press()
    {
        // While the hub is on its way to or from another state, a press neither changes the state
        // nor gets reported.
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        FSM_HubWorld.FSM.ChangeState(VersusEventFSMStates.Main);
        UIButtonClickedEvent.Fire(this, "HubWorld", "VersusHubButton", includeEventInformation: true);
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow < nextLook) return;
        nextLook = Time.UnscaledNow + SecondsBetweenLooks;
        // The stored pair starts as Disabled and not behind, so a duel in any other state is drawn
        // at the first look.
        if (shownStanding != (Duel.EventState, Duel.IsAIWinning)) RefreshButtonEventState();
    }
}
