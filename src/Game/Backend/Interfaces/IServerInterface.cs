namespace Lumavale.Backend;

/// <summary>The backend, whichever it is: one interface for each of its areas, and its clock. Everything completes on the main thread.</summary>
public interface IServerInterface
{
    IAuthenticationInterface Authentication { get; }
    IInventoryInterface Inventory { get; }
    IUserDataInterface UserData { get; }
    ITitleDataInterface TitleData { get; }
    IServerScriptInterface ServerScript { get; }

    /// <summary>True once the server's clock has been read.</summary>
    bool ServerTimeDownloaded { get; }

    /// <summary>The server's time, with a developer's offset where that is allowed; the device's time until the clock has been read.</summary>
    DateTime ServerTimeUTCNow { get; }

    DateTime ServerTimeUTCNowNoDebug { get; }

    /// <summary>The version of the title data in force.</summary>
    string ServerSettingsVersion { get; }

    string CatalogVersion { get; }

    /// <summary>Signs in by device, and finds the versions that go with this build.</summary>
    Task Initialise();

    /// <summary>Called when all services have started.</summary>
    void InitFinal();

    /// <summary>Begins to read the server's clock, and returns at once.</summary>
    void UpdateServerUTCTime();
}
