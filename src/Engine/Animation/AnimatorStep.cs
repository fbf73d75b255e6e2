namespace Lumavale.Engine;

/// <summary>
/// Something that a state does at a certain time. In a state, <c>Call</c> is a <see cref="CallStep"/>, <c>Sound</c> a <see cref="SoundStep"/>, and so on for
/// each class named <c>...Step</c>; any other element names a motion (<c>FlyIn</c> is <c>motions/fly-in</c>).
/// </summary>
public abstract class AnimatorStep
{
    /// <summary>Seconds after the state began.</summary>
    public float At { get; set; }

    /// <summary>Seconds that the step takes from <see cref="At"/> on.</summary>
    public virtual float Length => 0;

    /// <summary>Called once, before all other methods.</summary>
    protected internal virtual void Bind(Animator animator) { }

    /// <summary>Makes everything look as it does at this time of the state, which may be before <see cref="At"/> or after the step's end.</summary>
    protected internal virtual void Show(float time) { }

    /// <summary>Called when the state reaches <see cref="At"/>, once in each round; not when the state is left earlier or starts later.</summary>
    protected internal virtual void Pass() { }

    protected internal virtual void OnLeave() { }

    /// <summary>Undoes what the step has changed.</summary>
    protected internal virtual void Reset() { }

    /// <summary>Mistakes in what was authored, for <see cref="AnimatorCheck"/>.</summary>
    internal virtual IEnumerable<string> FindProblems(Animator animator) => [];

    public static AnimatorStep FromElement(string name)
    {
        if (TypeTable.Find(name + "Step", typeof(AnimatorStep)) is { } type) return (AnimatorStep)TypeTable.Create(type);
        string key = string.Concat(name.Select((c, i) => (i > 0 && char.IsUpper(c) ? "-" : "") + char.ToLowerInvariant(c)));
        return new MotionStep { Motion = Assets.Load<Motion>("motions/" + key) };
    }
}
