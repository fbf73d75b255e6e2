using System.Diagnostics;
using Lumavale.Engine;

namespace Lumavale.Playtests;

/// <summary>Lets a robot play: <c>./play --offscreen --journey 150</c>. The program ends with the run, with exit code 1 if anything was found.</summary>
static class PlaytestOptions
{
    static Playtest? playtest;

    public static bool IsRunning => playtest != null;

    public static bool HasFailed => playtest is { IsOver: false } or { Findings.Count: > 0 };

    [Option("Has a robot play this many levels as a new player, by pointer, and open all screens on the way. "
        + "After the last level it plays the endless mode. Reports errors")]
    static void Journey(int levels) => Begin(new(new Journey(levels, Program.Seed)));

    [Option("Like --journey, but also measures each frame. Reports the longest frames that a player would notice, and their causes")]
    static void Hitches(int levels) => Begin(new(new Journey(levels, Program.Seed) { IsSparedMishaps = true }, new HitchWatchdog(), new LogWatchdog()));

    [Option("Has a robot make this many random actions on a bad connection, and restart the game now and then. Reports errors. --seed chooses the actions")]
    static void Careless(int actions)
    {
        // Nobody will see a picture, and with an open display each restart would read all images again.
        if (Program.Offscreen && Program.Picture == null) Display.Close();
        Begin(new CarelessPlayer(actions, Program.Seed).Begin());
    }

    [Option("A program that moves the real pointer for robots and scripts. "
        + "It is called with Press, Move or Release, and with x and y in pixels from the window's upper left corner")]
    static void Hand(string program)
    {
        if (!File.Exists(program)) throw new FormatException("There is no such program");
        Gestures.Hand = (stroke, point) =>
        {
            using var hand = Process.Start(program, [$"{stroke}", $"{point.X:0}", $"{Display.Size.Y - point.Y:0}"]);
            hand.WaitForExit();
        };
    }

    public static void BeforeFrame() => playtest?.BeforeFrame();

    public static void AfterFrame()
    {
        if (playtest is not { IsOver: false }) return;
        playtest.AfterFrame();
        if (!playtest.IsOver) return;
        playtest.Dispose();
        EngineLog.Tell($"{playtest.Findings.Count} findings in {playtest.Frame} frames, with seed {Program.Seed}");
        App.Quit();
    }

    static void Begin(Playtest test) => (playtest, Program.EndsByItself) = (test, true);
}
