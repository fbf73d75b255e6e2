namespace Lumavale.Engine;

/// <summary>
/// The clocks of the running game, all in seconds. They stand still within a frame. Times since the start are doubles: after days, a float would be too
/// coarse to tell frames apart.
/// </summary>
public static class Time
{
    static double fixedNow;

    /// <summary>Game time since the start; runs <see cref="Scale"/> times as fast as the clock.</summary>
    public static double Now { get; private set; }

    /// <summary>Game time since the last frame.</summary>
    public static float Delta { get; private set; }

    public static double UnscaledNow { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Counts from 1; 0 before the first frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>0 pauses everything that lives in game time.</summary>
    public static float Scale { get; set => field = Math.Clamp(value, 0, 1000); } = 1;

    public static float FixedDelta => 1 / 50f;

    /// <summary>A frame never counts as longer than this, so that a pause of the machine is no leap in the game.</summary>
    public static float LongestDelta => 1 / 3f;

    internal static void Advance(float elapsed)
    {
        Frame++;
        UnscaledDelta = Math.Clamp(elapsed, 0, LongestDelta);
        Delta = UnscaledDelta * Scale;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
    }

    /// <summary>True as long as the fixed clock lags behind the game; each call moves it one step.</summary>
    internal static bool TakeFixedStep()
    {
        if (fixedNow + FixedDelta > Now) return false;
        fixedNow += FixedDelta;
        return true;
    }

    internal static void Reset()
    {
        Now = 0;
        UnscaledNow = 0;
        fixedNow = 0;
        Delta = 0;
        UnscaledDelta = 0;
        Frame = 0;
        Scale = 1;
    }
}
