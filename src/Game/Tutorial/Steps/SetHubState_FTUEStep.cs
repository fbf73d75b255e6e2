using Lumavale.Match3.View;
using Lumavale.Screens.Hub;

namespace Lumavale.Tutorial;

/// <summary>Changes the hub's state.</summary>
public sealed class SetHubState_FTUEStep : FTUEStep
{
    public required string stateName;
    /// <summary>True to wait until the player has left the state again.</summary>
    public bool WaitUntilLeft { get; set; }

    public override string Description => stateName;

    public override void AutoComplete() => Service.Get<AutoplayService>().TryPressAutoPressButton();

    protected override async Task Run(CancellationToken token)
    {
        var hub = FSM_HubWorld.FSM;
        if (!hub.IsInState(stateName)) hub.ChangeState(stateName);
        while (!hub.IsInState(stateName)) await Wait.NextFrame(token);
        while (WaitUntilLeft && hub.IsInState(stateName)) await Wait.NextFrame(token);
    }
}
