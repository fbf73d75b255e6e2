using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The parts of a tray, and the flight of its lid.</summary>
public sealed class Appetizers_TemplateReferences : Component
{
    const float LidSpeed = 7, LidGravity = 30;

    /// <summary>Seconds since the lid was thrown; null while it lies still.</summary>
    float? lidTime;
    float lidSpin;
    Vector2 lidVelocity;

    [NeedsAnimator(States = ["Explode", "Gone"], Parameters = ["exploded", "Impact", "LidOff"])]
    public required Animator Animator { get; set; }

    /// <summary>The animators of the items. Each has a sprite below it and, like the tray, the parameter "exploded" and the state "Explode".</summary>
    public required List<Animator> Items { get; set; } // AppetizerDestroyOrder holds their indexes

    /// <summary>A sorting group at its parent's origin. It is on only while the lid flies, to draw it in front of the board.</summary>
    public required SortingGroup Lid { get; set; }

    /// <summary>Seconds. The board does not rest while the lid flies.</summary>
    public float LidFlightTime { get; set; } = 2;

    /// <summary>The item taken last. The task ends when the item leaves for the goal, or with null if the level is left before.</summary>
    [NotAuthored]
    public Task<FlyoutParams?> TakenItem { get; set; } = Task.FromResult<FlyoutParams?>(null);

    public async Task ThrowLid(CancellationToken cancellationToken)
    {
        lidTime = 0;
        Lid.Enabled = true;
        lidSpin = Chance.Range(20f, 90f) * (Chance.Range(0, 2) == 0 ? 1 : -1);
        lidVelocity = Vector2.Normalize(new(Chance.Range(-1f, 1f), 1)) * LidSpeed;
        await Wait.Until(() => lidTime == null, cancellationToken);
    }

    protected override void OnUpdate()
    {
        if (lidTime == null) return;
        lidTime += Time.Delta;
        lidVelocity.Y -= LidGravity * Time.Delta;
        Lid.Object.Position += lidVelocity * Time.Delta;
        Lid.Object.LocalRotation += lidSpin * Time.Delta;
        if (lidTime >= LidFlightTime) PutLidAway();
    }

    protected override void OnDisable()
    {
        if (lidTime != null) PutLidAway();
    }

    void PutLidAway()
    {
        lidTime = null;
        Lid.Enabled = false;
        Lid.Object.LocalPosition = default;
        Lid.Object.LocalRotation = 0;
        Lid.Object.SetActive(false);
    }
}
