/*
 * Carries the entity token of a login; owner and expiry are null when not given.
 */
namespace Lumavale.Outside.PlayFab;

public sealed class EntityTokenResponse
{
    public string EntityToken { get; set; } = "";
    public EntityKey? Entity { get; set; }
    public DateTime? TokenExpiration { get; set; }
}
