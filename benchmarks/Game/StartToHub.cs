using System.Text.RegularExpressions;
using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>Starts the real program with the data of a returning player, in real time and with every frame drawn, until "play" can be pressed.</summary>
sealed class StartToHub : HubFrame
{
    const int Starts = 7;

    public override string Name => "hub: from the process's start to \"play\"";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        Prepare();
        FrameLoop.Stop();
        File.WriteAllLines(DataFolder.File("script.txt"), ["await PlayButtons", "quit"]);
        return (Median([.. Enumerable.Range(0, Starts).Select(_ => Run() * 1000.0)]), 0, null);
    }

    /// <summary>Returns milliseconds.</summary>
    public override int Run()
    {
        string printed = FirstPicture.Start(
            "--offscreen", "--real-time", "--size", "720x1280", "--data", DataFolder.Path, "--script", DataFolder.File("script.txt"), "--frames", "1200");
        return int.Parse(Regex.Match(printed, @"PlayButtons after (\d+) ms").Groups[1].Value);
    }
}
