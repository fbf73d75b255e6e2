namespace Lumavale.Outside.PlayFab;

/// <summary>Which backend the game talks to: the embedded one, unless an address is given.</summary>
public sealed class PlayFabSettings : Asset
{
    public string TitleId = "";

    /// <summary>A real server, as "https://host/".</summary>
    public string Address = "";

    PlayFabClient? client;

    public static PlayFabSettings Instance => Assets.Load<PlayFabSettings>("backend/settings");

    internal PlayFabClient Client => client ??= new PlayFabClient(TitleId, new Uri(Address), Web.Handler);

    /// <summary>Assets go last when the game ends, so what is saved while quitting still arrives.</summary>
    protected override void OnReleased() => client?.Dispose();
}
