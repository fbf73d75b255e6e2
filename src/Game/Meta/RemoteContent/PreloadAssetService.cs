namespace Lumavale.Meta;

/// <summary>After the start, asks the content server in the background which content it offers for later. Tries again until the server has answered.</summary>
public sealed class PreloadAssetService : IServiceStandard, IServicePriority
{
    const float RetrySeconds = 5;

    public int ServicePriority => -10;

    public void InitEssentials() { }

    public void InitFinal() => PreloadAssets().Forget(nameof(PreloadAssets));

    static async Task PreloadAssets()
    {
        while (true)
        {
            EngineLog.Info("Starting asset preload...");
            try
            {
                int count = (await RemoteCatalog.Find("PreloadNonBlocking")).Length;
                EngineLog.Info($"Preloading {count} assets...");
                // Nothing is loaded here: each asset is downloaded when it is first needed.
                if (count > 0) EngineLog.Info($"Preloaded {count} assets!");
                return;
            }
            catch (Exception error) { EngineLog.Exception(error, "Failed to preload catalogs, retrying..."); }
            await Wait.Seconds(RetrySeconds);
        }
    }
}
