using System.Diagnostics;
using System.Runtime;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>
/// Times each frame once the title's bar is full, and tells of the longest at the end. All that holds a frame up counts: compiling, collecting, loading,
/// waiting for a picture or the mixer. Filling pixels doesn't count, nor does the wait for workers, which only a run off screen has. It reports no
/// findings, because the times depend on the machine.
/// </summary>
public sealed class HitchWatchdog : IWatchdog, IDisposable
{
    /// <summary>Milliseconds that all but one frame in a thousand should stay below.</summary>
    const double Smooth = 8;

    const int FramesNamed = 12, HaltsNamed = 3;

    static readonly TimeSpan frameTime = TimeSpan.FromSeconds(1.0 / Playtest.FramesASecond);

    readonly List<double> times = new(capacity: 1 << 18);
    readonly List<(double Time, bool IsCovered, string Story)> slowFrames = [];
    readonly List<(HaltKind Kind, string Name, TimeSpan Time)> halts = [];
    Clocks clocksBefore;
    bool wasStarting, wasCovered, wasStill;

    public HitchWatchdog()
    {
        // A window has both of these; a run off screen usually has neither.
        Display.OpenBlind();
        Sounds.OpenDevice(isMute: true);
        Halt.Ended += Note;
    }

    static bool IsStarting => !Sight.HasStarted || GameFSM.FSM.IsInState("Loading");

    static bool IsCovered => !IsStarting && PNL_SceneTransitionEffect.IsCovering;

    /// <summary>True during the other kind of transition. It shows a still of the screen, and does its work in the frame that puts the still up.</summary>
    static bool IsStill => !IsStarting && UIPanel.UIPanelService.ActivePanels.Contains(UIPanelIds.RapidSceneTransitionEffect);

    public void BeforeFrame()
    {
        // Off screen, frames follow each other at once. Here work in the background gets the time until the next frame that it would have in a window.
        while (IsPoolBusy() && Stopwatch.GetElapsedTime(0) < clocksBefore.Now + frameTime) Thread.Sleep(1);
        halts.Clear();
        wasStarting = IsStarting;
        wasCovered = IsCovered;
        wasStill = IsStill;
        clocksBefore = Clocks.Read();
    }

    public void Look(Playtest test)
    {
        var after = Clocks.Read();
        if (wasStarting) return;
        double time = (after.Now - clocksBefore.Now).TotalMilliseconds;
        foreach (var halt in halts)
            if (halt.Kind == HaltKind.Workers) time -= halt.Time.TotalMilliseconds;
        times.Add(time);
        if (time < Smooth) return;
        bool hasPutStillUp = IsStill && !wasStill;
        bool isCovered = wasCovered || IsCovered || hasPutStillUp;
        slowFrames.Add((time, isCovered, $"frame {test.Frame}: {Causes(after)}; {Sight.Where}"));
    }

    public void Conclude(Playtest test)
    {
        var seen = slowFrames.Where(frame => !frame.IsCovered).OrderByDescending(frame => frame.Time).ToList();
        foreach (var frame in seen.Take(FramesNamed)) EngineLog.Tell($"{frame.Time,6:F1} ms, {frame.Story}");
        times.Sort();
        double nearlyAll = times[(int)(times.Count * .999)];
        // When no slow frame was seen, the longest of the others counts. They come first in the sorted times.
        double longest = seen is [var worst, ..] ? worst.Time : times[^(slowFrames.Count + 1)];
        EngineLog.Tell($"Frames: {slowFrames.Count} of {times.Count} took {Smooth} ms or more, {slowFrames.Count - seen.Count} of them covered. "
            + $"Half within {times[times.Count / 2]:F2} ms, 99.9 % within {nearlyAll:F2} ms, all that are seen within {longest:F2} ms");
    }

    public void Dispose() => Halt.Ended -= Note;

    static bool IsPoolBusy()
    {
        ThreadPool.GetMaxThreads(out int all, out _);
        ThreadPool.GetAvailableThreads(out int idle, out _);
        return idle < all || ThreadPool.PendingWorkItemCount > 0;
    }

    void Note(HaltKind kind, string name, TimeSpan time) => halts.Add((kind, name, time));

    string Causes(Clocks after) => string.Join(", ", halts
        .Where(halt => halt.Kind != HaltKind.Workers).OrderByDescending(halt => halt.Time).Take(HaltsNamed)
        .Select(halt => (What: $"{(halt.Kind == HaltKind.Picture ? "waiting for" : "loading")} {halt.Name}", halt.Time))
        .Append((What: $"compiling {after.Methods - clocksBefore.Methods} methods", Time: after.Compiling - clocksBefore.Compiling))
        .Append((What: "collecting", Time: after.Collecting - clocksBefore.Collecting))
        .Where(cause => cause.Time.TotalMilliseconds >= 1).Select(cause => $"{cause.What} {cause.Time.TotalMilliseconds:F0}")
        .DefaultIfEmpty("plain work"));

    readonly record struct Clocks(TimeSpan Now, TimeSpan Collecting, TimeSpan Compiling, long Methods)
    {
        public static Clocks Read() =>
            new(Stopwatch.GetElapsedTime(0), GC.GetTotalPauseDuration(),
                JitInfo.GetCompilationTime(currentThread: true), JitInfo.GetCompiledMethodCount(currentThread: true));
    }
}
