namespace Lumavale.Benchmarks;

/// <summary>
/// The real program, from nothing to a picture of the hub, with a database that it has to make first. Off screen no frame waits for the
/// clock: a player waits the hub's pause of 0.3 s longer for the play button.
/// </summary>
sealed class StartToHub : Benchmark
{
    const int Starts = 3;

    public override string Name => "hub: start, picture, end";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) =>
        (Median([.. Enumerable.Range(0, Starts).Select(start => RunOnce(Run, out _))]), 0, null);

    public override int Run()
    {
        string picture = Path.GetTempFileName();
        FirstPicture.Start("--offscreen", "--size", "720x1280", "--player", "level=2", "--frames", "90", "--picture", picture);
        File.Delete(picture);
        return 1;
    }
}
