namespace Lumavale.Engine;

/// <summary>
/// A value that moves to its end over time, or a sequence of tweens; made by <see cref="Tweens"/> and <see cref="TweenExtensions"/>. This struct is only a
/// handle: once the tween is over, all its methods do nothing. Settings follow the start in one line:
/// <c>card.ScaleTo(1, .2f).Eased(Ease.OutBack).After(.1f).OnComplete(Show)</c>. A tween ends when its object is destroyed.
/// </summary>
public readonly struct Tween : IEquatable<Tween>
{
    readonly int life;

    internal Tween(TweenCore core) => (Core, life) = (core, core.Life);

    internal TweenCore? Core { get; }

    /// <summary>True until the tween is completed or killed, also during its delay. A part of a sequence is active until the sequence ends.</summary>
    public bool IsActive => Core != null && Core.Life == life;

    /// <summary>Seconds, without the delay; 0 once the tween is over.</summary>
    public float Duration => IsActive ? Core!.Duration : 0;

    // ---- Settings ----

    /// <summary>Sets the easing of a single value. Without effect on a sequence, whose parts have their own.</summary>
    public Tween Eased(Easing easing)
    {
        if (IsActive && easing.IsSet) Core!.Easing = easing;
        return this;
    }

    /// <summary>Sets the delay before the tween begins.</summary>
    public Tween After(float seconds)
    {
        if (IsActive) Core!.Delay = Math.Max(0, seconds);
        return this;
    }

    /// <summary>Runs in real time, whatever <see cref="Time.Scale"/> is.</summary>
    public Tween Unscaled()
    {
        if (IsActive) Core!.IsUnscaled = true;
        return this;
    }

    /// <summary>Moves only when <see cref="Tweens.RunManual"/> is called.</summary>
    public Tween Manual()
    {
        if (IsActive) Core!.IsManual = true;
        return this;
    }

    /// <summary>Runs when the tween has come to its end, by itself or by <see cref="Complete"/>.</summary>
    public Tween OnComplete(Action action)
    {
        if (IsActive) Core!.Completed += action;
        return this;
    }

    /// <summary>Runs exactly once, however the tween ends, after <see cref="OnComplete"/>.</summary>
    public Tween OnEnd(Action action)
    {
        if (IsActive) Core!.Ended += action;
        return this;
    }

    // ---- Sequences ----

    /// <summary>Plays the tween after all that is in the sequence so far; its own delay is kept.</summary>
    public Tween Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Plays the tween together with the one added last.</summary>
    public Tween Join(Tween tween) => Insert(IsActive ? Core!.LastStart : 0, tween);

    /// <summary>Plays the tween from this time of the sequence on.</summary>
    public Tween Insert(float time, Tween tween)
    {
        if (IsActive && tween.IsActive) Core!.Insert(time, tween.Core!);
        return this;
    }

    /// <summary>Calls the action after all that is in the sequence so far.</summary>
    public Tween Call(Action action) => Call(Duration, action);

    /// <summary>Calls the action at this time of the sequence.</summary>
    public Tween Call(float time, Action action)
    {
        if (IsActive) Core!.Insert(time, action);
        return this;
    }

    // ---- Play ----

    /// <summary>Puts everything back to where it was at the start, and plays it again.</summary>
    public void Restart()
    {
        if (IsActive) Core!.Restart();
    }

    /// <summary>Jumps to the end and ends there.</summary>
    public void Complete()
    {
        if (IsActive) Core!.Complete();
    }

    /// <summary>Ends the tween where it stands, or at its end when <paramref name="complete"/> is true.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsActive) return;
        if (complete) Core!.Complete();
        else Core!.Kill();
    }

    /// <summary>
    /// Waits until the tween is over, however it ends. A cancelled token kills the tween, or completes it when <paramref name="completeOnCancel"/> is true;
    /// it doesn't throw.
    /// </summary>
    public async Task Wait(CancellationToken token = default, bool completeOnCancel = false)
    {
        if (!IsActive) return;
        var tween = this;
        var over = Core!.Over;
        using var registration = token.Register(() =>
        {
            if (MainThread.IsCurrent) tween.Kill(completeOnCancel);
            else MainThread.Post(() => tween.Kill(completeOnCancel));
        });
        await over;
    }

    public System.Runtime.CompilerServices.TaskAwaiter GetAwaiter() => Wait().GetAwaiter();

    public bool Equals(Tween other) => Core == other.Core && life == other.life;
    public override bool Equals(object? obj) => obj is Tween other && Equals(other);
    public override int GetHashCode() => HashCode.Combine(Core, life);
    public static bool operator ==(Tween a, Tween b) => a.Equals(b);
    public static bool operator !=(Tween a, Tween b) => !a.Equals(b);
}
