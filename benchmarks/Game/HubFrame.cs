/*
 * Brings the game to its main menu once, then times it ten frames at a time. Derived benchmarks
 * vary this through hooks, which Prepare calls in a fixed order: OpenDisplay before the frame loop
 * starts, BeforeStart before the game opens, and InHub once the menu is reached.
 */
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Outside.Embedded;
using Lumavale.Screens.Hub;
using Lumavale.Services;
using Lumavale.Tutorial;

namespace Lumavale.Benchmarks;

/// <summary>The main menu over its living venue, while the player does nothing.</summary>
class HubFrame : Benchmark, IDisposable
{
    const int Frames = 10;

    /// <summary>
    /// The temporary data folder, which Dispose deletes. It also marks that Prepare has begun, so
    /// later calls return at once.
    /// </summary>
    string? data;

    public override string Name => "hub: a frame";

    public override void Prepare()
    {
        if (data != null) return;
        DataFolder.Path = data = Directory.CreateTempSubdirectory("lumavale").FullName;
        MainThread.CollectsWorkers = true;
        TypeTable.Register(typeof(PanelSample).Assembly);
        ContentFolders.Open();
        OpenDisplay();
        FrameLoop.Start();
        QVAnalyticsService.AgreeInAdvance();
        // The player is edited before the game opens, so that it already starts with this level
        // and these completed entries.
        EmbeddedBackend.Current!.EditDevicePlayer(player =>
        {
            player.Core.Level = 2;
            player.Core.CompletedFTUEs = FTUEService.AllCompleted;
        });
        BeforeStart();
        GameStart.Open();
        // 300 frames are five seconds of game time. If the menu isn't there by then, the benchmark
        // fails instead of measuring another screen.
        for (int i = 0; i < 300; i++) FrameLoop.Step(1 / 60f);
        if (!FSM_HubWorld.InMainMenu) throw new InvalidOperationException("The game has not come to the hub");
        InHub();
    }

    public override int Run()
    {
        for (int i = 0; i < Frames; i++) Step();
        return Frames;
    }

    public virtual void Dispose()
    {
        FrameLoop.Stop();
        Display.Close();
        Assets.Close();
        Directory.Delete(data!, recursive: true);
    }

    protected virtual void BeforeStart() { }

    protected virtual void InHub() { }

    protected virtual void OpenDisplay() { }

    /// <summary>
    /// Run calls this for each frame. An override must call the base, or no frame runs.
    /// </summary>
    protected virtual void Step() => FrameLoop.Step(1 / 60f);
}
