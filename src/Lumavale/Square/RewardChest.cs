using Lumavale.Engine;

namespace Lumavale;

/// <summary>Opens after some touches, and tells when its reward lies bare. How that looks stands in its template.</summary>
public sealed class RewardChest : Component
{
    static readonly int knock = Animator.Hash("Knock"), open = Animator.Hash("Open");

    int touches;

    [NeedsAnimator(States = ["Waits"], Parameters = ["Knock", "Open"])]
    public required Animator Animator { get; set; }

    public int Touches { get; set; } = 3;

    public EventList OnGiven { get; set; } = new();

    public void Touch()
    {
        touches++;
        Animator.SetTrigger(touches < Touches ? knock : open);
    }

    [CalledByAnimation]
    public void Give()
    {
        touches = 0;
        OnGiven.Invoke();
    }
}
