namespace Lumavale.Outside.PlayFab;

/// <summary>Who is logged in, and the two secrets that prove it. No record, whose text would show them in a log.</summary>
public sealed class PlayFabAuthenticationContext(string playFabId, string sessionTicket, string entityToken, EntityKey entity)
{
    public string PlayFabId => playFabId;
    public string ClientSessionTicket => sessionTicket;
    public string EntityToken => entityToken;
    public EntityKey Entity => entity;
}
