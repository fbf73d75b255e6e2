namespace Lumavale.Match3.View;

/// <summary>
/// The board does not rest while an animation runs for which its rules wait. Here each of them gets a latest end: an animation that doesn't end by
/// itself is told to the log, and the level goes on.
/// </summary>
sealed class AnimationLimits
{
    /// <summary>In seconds of game time; no animation comes near it.</summary>
    const float Longest = 20;

    readonly List<Limited> running = [];
    readonly Predicate<Limited> isOver = static animation => animation.IsOver();

    /// <summary>Ends with the animation, at the latest after <see cref="Longest"/>.</summary>
    public Task Limit(Task animation, string name, object piece)
    {
        if (animation.IsCompleted) return animation;
        var limited = new Limited(name, piece);
        running.Add(limited);
        animation.GetAwaiter().OnCompleted(limited.End);
        return limited.Task;
    }

    /// <summary>Once a frame.</summary>
    public void Check()
    {
        if (running.Count > 0) running.RemoveAll(isOver);
    }

    sealed class Limited(string name, object piece) : TaskCompletionSource
    {
        readonly double latestEnd = Time.Now + Longest;

        public void End() => TrySetResult();

        public bool IsOver()
        {
            if (!Task.IsCompleted && Time.Now > latestEnd)
            {
                EngineLog.Error($"The animation {name} of {piece} does not end; the board goes on without it");
                End();
            }
            return Task.IsCompleted;
        }
    }
}
