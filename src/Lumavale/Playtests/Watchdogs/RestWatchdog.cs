namespace Lumavale.Playtests;

/// <summary>Does a check each time that the hub has been left alone for a while. By then all rewards have landed, and all calls are answered.</summary>
public abstract class RestWatchdog : IWatchdog
{
    /// <summary>A robot that leaves the hub alone for longer than this gets the check. It should do so at its end.</summary>
    public const int RestFrames = 12 * Playtest.FramesASecond;

    const int FramesBetweenLooks = 30;

    int lastUnrest;

    public virtual void Look(Playtest test)
    {
        if (test.Frame % FramesBetweenLooks != 0) return;
        if (!Sight.IsHubAtRest) lastUnrest = test.Frame;
        // The check comes a little early, so that no robot goes on right before it.
        else if (test.Frame - lastUnrest == RestFrames - 2 * FramesBetweenLooks) LookAtRest(test);
    }

    public virtual void Conclude(Playtest test) { }

    protected abstract void LookAtRest(Playtest test);
}
