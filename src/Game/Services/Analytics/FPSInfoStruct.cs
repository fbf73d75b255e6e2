namespace Lumavale.Services;

/// <summary>How fast the game has run so far.</summary>
public struct FPSInfoStruct
{
    public int LowestFPSSeen, HighestFPSSeen;
    public float DeltaTimeThisFrame;
    public double TotalTimeSpentPlaying;
    public ulong TotalFramesCount;

    /// <summary>In real seconds, over about the last 33 frames.</summary>
    float averageFrameTime;

    /// <summary>In game time, unlike the average.</summary>
    public readonly int CurrentFPS => RateOf(DeltaTimeThisFrame);

    public readonly int AverageFPS => RateOf(averageFrameTime);

    public void UpdateAverageFPS() => averageFrameTime += (DeltaTimeThisFrame / Time.Scale - averageFrameTime) * .03f;

    static int RateOf(float frameTime) => (int)Math.Min(MathF.Floor(1 / frameTime) + 1, FPSTracker.TargetFrameRate);
}
