using Lumavale.Meta;
using Lumavale.Outside.RemoteConfig;

namespace Lumavale.Debugging;

/// <summary>Tries out the crash reports and the remote values.</summary>
public sealed class FirebaseTester : Component
{
    static readonly TimeSpan CacheExpiration = TimeSpan.FromSeconds(10);

    public required string remoteConfigTestValueName;
    public string remoteConfigDefaultValue = "";
    public required TextLabel remoteConfigOutput;

    static IRemoteConfigClient Client => Service.Get<FirebaseRemoteConfigService>().Client;

    public void NonFatal() => throw new InvalidOperationException("Test exception!");

    /// <summary>Fetches the value and shows it. After a failed fetch it shows the value that the game uses without one.</summary>
    public async Task GetRemoteValue()
    {
        EngineLog.Info("Fetching data...");
        await Client.Fetch(CacheExpiration);
        if (Client.LastFetchSucceeded) await Client.Activate();
        var (text, source) = Client.GetValue(remoteConfigTestValueName);
        remoteConfigOutput.Text = $"Task Result {(Client.LastFetchSucceeded ? TaskStatus.RanToCompletion : TaskStatus.Faulted)}\n{source}: {text}";
    }

    protected override void OnStart() => Client.SetDefault(remoteConfigTestValueName, remoteConfigDefaultValue);
}
