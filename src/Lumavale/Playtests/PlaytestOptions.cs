using System.Diagnostics;
using Lumavale.Engine;

namespace Lumavale.Playtests;

/// <summary>Lets a robot play: <c>./play --offscreen --journey 150</c>. The program ends with the run, with exit code 1 if anything was found.</summary>
static class PlaytestOptions
{
    static Playtest? running;

    public static bool IsRunning => running != null;

    public static bool HasFailed => running is { IsOver: false } or { Findings.Count: > 0 };

    [Option("A new player plays so many levels by pointer, day after day, and all that opens on the way; after the last level, the endless mode. Reports what goes wrong")]
    static void Journey(int levels) => Begin(new(new Journey(levels, Program.Seed)));

    [Option("The same journey with each frame timed; names the longest ones that a player would see, and what held them up")]
    static void Hitches(int levels) => Begin(new(new Journey(levels, Program.Seed) { IsLucky = true }, new HitchWatchdog(), new LogWatchdog()));

    [Option("A careless player makes so many actions on a bad line, and restarts the game now and then. Reports what goes wrong; --seed says where they begin")]
    static void Careless(int actions)
    {
        // Nobody will see a picture, and with an open display each restart would read all images again.
        if (Program.Offscreen && Program.Picture == null) Display.Close();
        Begin(new CarelessPlayer(actions, Program.Seed).Begin());
    }

    [Option("A program that works the real pointer for robots and scripts; it is given Press, Move or Release, and pixels from the window's upper left")]
    static void Hand(string program)
    {
        if (!File.Exists(program)) throw new FormatException("There is no such program");
        Gestures.Hand = (stroke, point) =>
        {
            using var hand = Process.Start(program, [$"{stroke}", $"{point.X:0}", $"{Display.Size.Y - point.Y:0}"]);
            hand.WaitForExit();
        };
    }

    public static void BeforeFrame() => running?.BeforeFrame();

    public static void AfterFrame()
    {
        if (running is not { IsOver: false }) return;
        running.AfterFrame();
        if (!running.IsOver) return;
        running.Dispose();
        EngineLog.Tell($"{running.Findings.Count} findings in {running.Frame} frames, with seed {Program.Seed}");
        App.Quit();
    }

    static void Begin(Playtest test) => (running, Program.EndsByItself) = (test, true);
}
