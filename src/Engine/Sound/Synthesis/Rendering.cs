namespace Lumavale.Engine;

/// <summary>A clip that is made when it is first wanted. A whole bank is made by workers that leave half of the machine to the game.</summary>
/// <param name="frames">How long it will be, known before it is made.</param>
sealed class Rendering(int frames, Func<SoundClip> render)
{
    static readonly TaskScheduler workers =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler;

    readonly Lazy<SoundClip> clip = new(() => RenderOrBeSilent(render));
    bool isQueued;

    public int Frames => frames;

    /// <summary>The notes that have to be in harmony with the music.</summary>
    public NoteSet Notes { get; init; }

    public bool IsReady => clip.IsValueCreated;

    /// <summary>The finished clip; waits until it is ready.</summary>
    public SoundClip Clip => clip.Value;

    /// <summary>Makes the clip in the background. With <paramref name="atOnce"/> it doesn't wait for a bank that is being loaded.</summary>
    public void Make(bool atOnce)
    {
        if (IsReady) return;
        if (atOnce) Task.Run(() => clip.Value);
        else if (!isQueued) Task.Factory.StartNew(() => clip.Value, CancellationToken.None, TaskCreationOptions.None, workers);
        isQueued = true;
    }

    static SoundClip RenderOrBeSilent(Func<SoundClip> render)
    {
        using var paper = Paper.Borrow();
        try { return render(); }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Rendering a sound");
            return new SoundClip(new SoundBuffer(1));
        }
    }
}
