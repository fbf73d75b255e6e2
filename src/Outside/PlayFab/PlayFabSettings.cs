using Lumavale.Outside.Embedded;

namespace Lumavale.Outside.PlayFab;

/// <summary>Which backend the game talks to: the embedded one, unless an address is given.</summary>
public sealed class PlayFabSettings : Asset
{
    public string TitleId = "";

    /// <summary>The address of a real server, such as "https://host/"; empty for the embedded backend.</summary>
    public string Address = "";

    EmbeddedBackend? embedded;
    PlayFabClient? client;

    public static PlayFabSettings Instance => Assets.Load<PlayFabSettings>("backend/settings");

    internal EmbeddedBackend? Embedded => Address == "" ? embedded ??= new EmbeddedBackend(DataFolder.Path, Title.Load()) : null;

    internal PlayFabClient Client => client ??= Embedded is { } backend
        ? new PlayFabClient(TitleId, EmbeddedBackend.Address, backend)
        : new PlayFabClient(TitleId, new Uri(Address), Web.Direct);

    /// <summary>Assets are released last when the game ends, so what is saved while quitting still arrives.</summary>
    protected override void OnReleased()
    {
        embedded?.Dispose();
        client?.Dispose();
    }
}
