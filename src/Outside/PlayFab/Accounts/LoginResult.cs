/*
 * Holds the answer to a login: the player's id, the secrets for later calls and any data that was
 * asked for along with it.
 */
using System.Text.Json.Serialization;

namespace Lumavale.Outside.PlayFab;

public sealed class LoginResult
{
    public string PlayFabId { get; set; } = "";
    public string SessionTicket { get; set; } = "";
    public bool NewlyCreated { get; set; }
    public EntityTokenResponse? EntityToken { get; set; }
    public PlayerCombinedInfo? InfoResultPayload { get; set; }

    /// <summary>
    /// Built anew at each read from the fields above, so it stays out of the JSON. Without an
    /// entity token its entity parts are empty strings, not null.
    /// </summary>
    [JsonIgnore]
    public PlayFabAuthenticationContext AuthenticationContext =>
        new(PlayFabId, SessionTicket, EntityToken?.EntityToken ?? "", EntityToken?.Entity ?? new EntityKey("", ""));
}
