namespace Lumavale.Services;

/// <summary>Keeps the frame-rate figures that go with every analytics event.</summary>
public static class FPSTracker
{
    public const int TargetFrameRate = 120;

    static FPSInfoStruct info;

    public static FPSInfoStruct FPSInfo => info;

    /// <summary>The lowest rate begins at 60, so that no higher one counts as low.</summary>
    public static void Initialise() => (info.LowestFPSSeen, info.HighestFPSSeen) = (60, 0);

    public static void UpdateFrameTiming()
    {
        info.TotalFramesCount++;
        info.DeltaTimeThisFrame = Time.Delta;
        info.TotalTimeSpentPlaying += Time.Delta;
        // While time stands still there is no rate.
        if (Time.Delta <= 0 || Time.Scale <= 0) return;
        info.UpdateAverageFPS();
        info.HighestFPSSeen = Math.Max(info.HighestFPSSeen, info.CurrentFPS);
        info.LowestFPSSeen = Math.Min(info.LowestFPSSeen, info.CurrentFPS);
    }

    [BeforeFirstScene]
    static void StartCounting()
    {
        info = default;
        FrameLoop.Each(FramePoint.Update, UpdateFrameTiming);
    }
}
