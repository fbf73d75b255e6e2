namespace Lumavale.Utilities;

public static class ThreadUtilities
{
    /// <summary>Safe to ask on any thread; false everywhere until the engine has started.</summary>
    public static bool IsEngineMainThread => MainThread.IsCurrent;
}
