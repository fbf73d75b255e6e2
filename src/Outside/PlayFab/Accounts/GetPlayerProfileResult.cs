/*
 * Wraps a player's profile, which is null until an answer fills it.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetPlayerProfileResult
{
    public PlayerProfile? PlayerProfile { get; set; }
}
