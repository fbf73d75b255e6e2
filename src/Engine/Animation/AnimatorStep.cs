namespace Lumavale.Engine;

/// <summary>
/// Something that a state does at a time of its own. Other rooms add steps of their own: in a state, <c>Call</c> is a <see cref="CallStep"/>,
/// <c>Sound</c> a <c>SoundStep</c>; any other element names a motion (<c>FlyIn</c> is <c>motions/fly-in</c>).
/// </summary>
public abstract class AnimatorStep
{
    /// <summary>Seconds after the state began.</summary>
    public float At { get; set; }

    /// <summary>How long it takes from then on.</summary>
    public virtual float Length => 0;

    /// <summary>Once, before anything else.</summary>
    protected internal virtual void Bind(Animator animator) { }

    /// <summary>Gives everything the look that it has at this time of the state, be it before <see cref="At"/> or after the end.</summary>
    protected internal virtual void Show(float time) { }

    /// <summary>The state has come to <see cref="At"/>: once in each round. Not called when the state was left before, or started later.</summary>
    protected internal virtual void Pass() { }

    protected internal virtual void OnLeave() { }

    /// <summary>Undoes what it has changed, for an object that is used again.</summary>
    protected internal virtual void Reset() { }

    /// <summary>What can't work, for the check of the content.</summary>
    internal virtual IEnumerable<string> FindProblems(Animator animator) => [];

    public static AnimatorStep FromElement(string name)
    {
        if (TypeTable.Find(name + "Step", typeof(AnimatorStep)) is { } type) return (AnimatorStep)TypeTable.Create(type);
        string key = string.Concat(name.Select((c, i) => char.IsUpper(c) ? (i > 0 ? "-" : "") + char.ToLowerInvariant(c) : c.ToString()));
        return new MotionStep { Motion = Assets.Load<Motion>("motions/" + key) };
    }
}
