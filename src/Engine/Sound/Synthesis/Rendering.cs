namespace Lumavale.Engine;

/// <summary>A clip that is made when it is first wanted, by workers that leave half of the machine to the game.</summary>
sealed class Rendering(Func<SoundClip> render)
{
    static readonly TaskScheduler workers =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler;

    Task<SoundClip>? task;

    public bool IsReady => task is { IsCompleted: true };

    /// <summary>The clip, once <see cref="IsReady"/>.</summary>
    public SoundClip Clip => task!.Result;

    public void Make(bool wait)
    {
        task ??= Task.Factory.StartNew(Render, CancellationToken.None, TaskCreationOptions.None, workers);
        if (wait) task.Wait();
    }

    /// <summary>A sound that can't be drawn is silent.</summary>
    SoundClip Render()
    {
        try { return render(); }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Rendering a sound");
            return new SoundClip(new SoundBuffer(1));
        }
    }
}
