namespace Lumavale.Match3;

/// <summary>
/// What set a power-up off, or brought it onto the board: the player, another explosion, the choice before the level, or a win streak.
/// </summary>
public enum PowerupTriggers { boardDirect = 0, boardIndirect = 1, pregame = 2, winstreak = 3 }

/// <summary>How often a power-up or a combination was used on a board. <see cref="PowerupID"/> is a booster's id or a combination's name.</summary>
public readonly record struct UsedPowerup(int UsedCount, string PowerupID, PowerupTriggers PowerupTrigger)
{
    public bool IsSameGroup(UsedPowerup other) => PowerupID == other.PowerupID && PowerupTrigger == other.PowerupTrigger;
}
