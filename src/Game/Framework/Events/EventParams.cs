namespace Lumavale.Framework;

/// <summary>Events that are meant for one part of the game, grouped by that part.</summary>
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
