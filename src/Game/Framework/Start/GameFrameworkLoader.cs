using System.Diagnostics;

namespace Lumavale.Framework;

/// <summary>Comes with the first scene, brings the framework to life and leaves.</summary>
public sealed class GameFrameworkLoader : Component
{
    const int Attempts = 3;

    /// <summary>The key of the template that carries the <see cref="GameFrameworkBootstrapper"/>.</summary>
    public string GameFrameworkTemplate { get; set; } = "framework/framework";

    protected override void OnStart() => Load().Forget("Loading the game framework");

    async Task Load()
    {
        EngineLog.Info("Loading Game Framework");
        var stopwatch = Stopwatch.StartNew();
        await InstantiateGameFramework();
        EngineLog.Info($"Finished loading Game Framework, took {stopwatch.ElapsedMilliseconds}ms");
        Object.Destroy();
    }

    async Task InstantiateGameFramework()
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                var framework = Assets.Load<SceneObject>(GameFrameworkTemplate).Instantiate();
                framework.GetOrAdd<LocManager>();
                framework.GetOrAdd<GameFrameworkBootstrapper>();
                return;
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, "Error instantiating game framework!");
                await Wait.Seconds(2);
                if (attempt < Attempts) continue;
                GameFrameworkBootstrapper.ReportFailure(error);
                return;
            }
        }
    }
}
