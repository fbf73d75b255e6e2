namespace Lumavale.Outside.PlayFab;

/// <summary>Who is logged in, with the two secrets that prove it. It isn't a record, because a record's text would show them in a log.</summary>
public sealed class PlayFabAuthenticationContext(string playFabId, string sessionTicket, string entityToken, EntityKey entity)
{
    public string PlayFabId => playFabId;
    public string ClientSessionTicket => sessionTicket;
    public string EntityToken => entityToken;
    public EntityKey Entity => entity;
}
