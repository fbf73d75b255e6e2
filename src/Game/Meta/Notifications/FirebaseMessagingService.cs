using Lumavale.Match3;
using Lumavale.Outside.Notifications;

namespace Lumavale.Meta;

/// <summary>Gets the address under which a server can reach this device. If it gets none, the game starts all the same.</summary>
[NotPatchable]
public sealed class FirebaseMessagingService : IServiceAsync
{
    const float LongestWait = 3; // in seconds

    public string DeviceToken { get; private set; } = "";

    public string EssentialsLoadingMessage => "Setup Firebase";

    public async Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(FirebaseMessagingService));
        try
        {
            DeviceToken = await LocalNotificationCentre.Current.GetMessagingToken().Within(LongestWait);
            EngineLog.Info("The device token was received");
            step.SendComplete();
        }
        catch (Exception error) { EngineLog.Exception(error, "Getting the device token"); }
    }

    public Task InitFinal() => Task.CompletedTask;
}
