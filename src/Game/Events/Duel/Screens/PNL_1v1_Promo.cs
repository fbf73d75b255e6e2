using Lumavale.Screens.Hub;
using static Lumavale.Events.IVersusEvent;

namespace Lumavale.Events;

/// <summary>Tells whether a duel can be started. The duel itself starts on the main screen.</summary>
public sealed class PNL_1v1_Promo : UIPanel_Validated
{
    public SceneObject[] cooldownObjects = [], startObjects = [], finishedObjects = [];
    public required TimerDisplay cooldownTimer;

    public bool ShowedEventEnd { get; private set; }

    public void UI_Close() => FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);

    protected override void OnTurnOn()
    {
        var duel = VersusEventScriptable.Current;
        (var objects, string screen) = duel.EventState switch
        {
            EventStates.CanStart => (startObjects, "Start"),
            EventStates.Cooldown => (cooldownObjects, "Cooldown"),
            _ => (finishedObjects, "Finished"),
        };
        foreach (var each in cooldownObjects.Concat(startObjects).Concat(finishedObjects)) each.SetActive(objects.Contains(each));
        ShowedEventEnd = objects == finishedObjects;
        if (objects == cooldownObjects) cooldownTimer.SetDuration(duel.CooldownTimeRemaining);
        // Analytics counts the opening of this screen as a button's press.
        UIButtonClickedEvent.Fire(this, "HubWorld", "screen_versusEvent" + screen, includeEventInformation: true);
    }
}
