using Lumavale.Engine;
using Lumavale.Outside;

namespace Lumavale.Playtests;

/// <summary>
/// A robot plays the whole game as a player would, while watchdogs look on and collect findings. The code that steps the frames calls
/// <see cref="BeforeFrame"/> and <see cref="AfterFrame"/> until <see cref="IsOver"/>. Without a window, the same seed gives the same run.
/// </summary>
public sealed class Playtest : IDisposable
{
    public const int FramesASecond = 60;

    /// <summary>The run ends after this many: any more would only tell the same again.</summary>
    const int MostFindings = 30;

    readonly IEnumerator<int> robot;
    readonly IWatchdog[] watchdogs;
    readonly List<string> findings = [];
    int robotsNextFrame;

    /// <param name="watchdogs">Without any, a journey's watchdogs are used.</param>
    public Playtest(IRobot robot, params IWatchdog[] watchdogs)
    {
        this.robot = robot.Play(this).GetEnumerator();
        this.watchdogs = watchdogs is not [] ? watchdogs :
        [
            new LogWatchdog(Mishaps.Explains), new WayOnWatchdog(), new TextWatchdog(), new BackendWatchdog(), new WinWatchdog(),
            new PrizeWatchdog(), new PurchaseWatchdog(), new EventsWatchdog(), new MemoryWatchdog(),
        ];
    }

    /// <summary>Frames since the run began. A restart of the game doesn't reset them.</summary>
    public int Frame { get; private set; }

    public bool IsOver { get; private set; }

    public IReadOnlyList<string> Findings => findings;

    public void BeforeFrame()
    {
        foreach (var watchdog in watchdogs) watchdog.BeforeFrame();
    }

    public void AfterFrame()
    {
        if (IsOver) return;
        Frame++;
        foreach (var watchdog in watchdogs) watchdog.Look(this);
        if (IsOver || Frame < robotsNextFrame) return;
        if (robot.MoveNext()) robotsNextFrame = Frame + robot.Current;
        else End();
    }

    /// <summary>Reports that something is wrong with the game. The run goes on.</summary>
    public void Report(string finding)
    {
        findings.Add($"Frame {Frame}, {OutsideWorld.UtcNow:ddd d MMM HH:mm}, {Sight.Where}: {finding}");
        EngineLog.Tell($"FOUND {findings[^1]}");
        if (findings.Count == MostFindings) IsOver = true;
    }

    /// <summary>Reports that something is wrong, and ends the run with this frame.</summary>
    public void GiveUp(string finding)
    {
        Report(finding);
        IsOver = true;
    }

    public void Dispose()
    {
        robot.Dispose();
        foreach (var watchdog in watchdogs.OfType<IDisposable>()) watchdog.Dispose();
    }

    void End()
    {
        foreach (var watchdog in watchdogs) watchdog.Conclude(this);
        IsOver = true;
    }
}
