namespace Lumavale.Engine;

/// <summary>Starts a sound on the way: <c>&lt;Sound At=".1" Event="sound/ui/click"/&gt;</c>. It comes from where the animator's object is.</summary>
public sealed class SoundStep : AnimatorStep
{
    Animator animator = null!;

    public required SoundEvent Event { get; set; }

    protected internal override void Bind(Animator animator) => this.animator = animator;

    protected internal override void Pass() => Sounds.Play(Event, animator.Object);
}
