namespace Lumavale.Screens.Hub;

/// <summary>What the hub tells, and is asked, over the bus.</summary>
public static class HubWorld
{
    /// <summary>The main menu has been set up; its popups are still to come.</summary>
    public readonly record struct EnteredHubworld;

    public readonly record struct ShowOutOfLives;

    /// <summary>Asks for one of the <see cref="HubStates"/>, or for a state of an event.</summary>
    public readonly record struct ChangeState(string StateName);
}
