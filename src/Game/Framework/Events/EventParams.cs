namespace Lumavale.Framework;

/// <summary>Payloads grouped by the part of the game they speak to.</summary>
public static class EventParams
{
    public static class HubWorld
    {
        public readonly record struct EnteredHubworld;

        /// <summary>Asks the hub for the out-of-lives popup.</summary>
        public readonly record struct ShowOutOfLives;

        /// <summary>Asks the hub machine to change to the named state.</summary>
        public readonly record struct ChangeState(string StateName);
    }
}
