/*
 * Wraps a player's account data, which is null until an answer fills it.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetAccountInfoResult
{
    public UserAccountInfo? AccountInfo { get; set; }
}
