namespace Lumavale.Engine;

/// <summary>
/// Starts a sound: <c>&lt;Sound At=".1" Event="sound/obstacles/box" With="Damage=Break"/&gt;</c>. It comes from where the animator's object is. A sound that
/// loops ends with the state. Of equal sounds in one frame only the first is played: together they would only be louder.
/// </summary>
public sealed class SoundStep : AnimatorStep
{
    static readonly List<SoundStep> heardSteps = [];
    static int heardFrame;

    Animator animator = null!;
    SoundInstance? loop;

    public required SoundEvent Event { get; set; }

    /// <summary>Parameters of the sound, separated by commas: "Damage=Break" with a label, "Star=2" with a number.</summary>
    public string[] With { get; set; } = [];

    protected internal override void Bind(Animator animator) => this.animator = animator;

    protected internal override void Pass()
    {
        bool loops = Event is SoundEffect { Loop: > 0 };
        if (!loops && !IsFirstOfFrame()) return;
        var sound = Sounds.Create(Event);
        foreach (string parameter in With) Set(sound, parameter);
        sound.Follows = animator.Object;
        sound.Start();
        sound.Release();
        StopLoop();
        if (loops) loop = sound;
    }

    protected internal override void OnLeave() => StopLoop();

    protected internal override void Reset() => StopLoop();

    internal override IEnumerable<string> FindProblems(Animator animator) =>
        from parameter in With where Set(Sounds.Create(Event), parameter) != SoundResult.Ok select $"{Event.Path} does not know {parameter}";

    bool IsFirstOfFrame()
    {
        if (heardFrame != Time.Frame) heardSteps.Clear();
        heardFrame = Time.Frame;
        foreach (var other in heardSteps)
            if (other.Event == Event && other.With.AsSpan().SequenceEqual(With)) return false;
        heardSteps.Add(this);
        return true;
    }

    [BeforeFirstScene]
    static void ForgetHeard() => heardSteps.Clear();

    void StopLoop()
    {
        loop?.Stop();
        loop = null;
    }

    static SoundResult Set(SoundInstance sound, string parameter)
    {
        if (parameter.Split('=') is not [var name, var value]) return SoundResult.NoSuchParameter;
        return NumberText.TryRead(value, out float number) ? sound.Set(name, number) : sound.Set(name, value);
    }
}
