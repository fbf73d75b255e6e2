namespace Lumavale.Events;

/// <summary>What the lottery's screens show. An instance is NotStarted until its invitation and the tutorial were seen, and Finished until the player closes it.</summary>
public enum LotteryEventStates { Disabled, NotStarted, Running, Finished, Closed }
