using System.Diagnostics;

namespace Lumavale.Framework;

/// <summary>Starts the framework from the first scene, and then destroys its own object.</summary>
public sealed class GameFrameworkLoader : Component
{
    const int MostAttempts = 3;

    /// <summary>The key of the template that carries the <see cref="GameFrameworkBootstrapper"/>.</summary>
    public required string GameFrameworkTemplate { get; set; }

    protected override void OnStart() => Load().Forget("Loading the game framework");

    async Task Load()
    {
        EngineLog.Info("Loading Game Framework");
        var stopwatch = Stopwatch.StartNew();
        await InstantiateGameFramework();
        EngineLog.Info($"Finished loading Game Framework, took {stopwatch.ElapsedMilliseconds}ms");
        Object.Destroy();
    }

    /// <summary>Returns also after the last failure; by then the player has been told.</summary>
    async Task InstantiateGameFramework()
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                Assets.Load<SceneObject>(GameFrameworkTemplate).Instantiate();
                return;
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, "Error instantiating game framework!");
                await Wait.Seconds(2);
                if (attempt < MostAttempts) continue;
                GameFrameworkBootstrapper.ReportFailure(error);
                return;
            }
        }
    }
}
