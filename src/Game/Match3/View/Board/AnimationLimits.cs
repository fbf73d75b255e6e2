namespace Lumavale.Match3.View;

/// <summary>
/// Limits the animations for which rules wait, because the board does not rest before they end. An animation that takes too long is logged, and the level
/// goes on without it.
/// </summary>
sealed class AnimationLimits
{
    /// <summary>Seconds of game time. No animation that works comes near it.</summary>
    const float Longest = 20;

    readonly List<Limited> runningAnimations = [];
    readonly Predicate<Limited> isOver = static animation => animation.IsOver();

    /// <summary>Returns a task that ends with the animation, at the latest after <see cref="Longest"/>.</summary>
    public Task Limit(Task animation, string name, object piece)
    {
        if (animation.IsCompleted) return animation;
        var limited = new Limited(name, piece);
        runningAnimations.Add(limited);
        animation.GetAwaiter().OnCompleted(limited.End);
        return limited.Task;
    }

    /// <summary>Called once a frame.</summary>
    public void Check()
    {
        if (runningAnimations.Count > 0) runningAnimations.RemoveAll(isOver);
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
