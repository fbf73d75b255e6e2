namespace Lumavale.Match3.View;

/// <summary>The parts of a basket. It counts how often it was filled, and how often its animation has let the cakes go.</summary>
public sealed class PicnicBasket_ViewBehaviour : Component
{
    [NeedsAnimator(Parameters = ["Stage", "Tap", "Inactive"])]
    public required Animator Animator { get; set; }

    public required SceneObject FlyoutStartPosition { get; set; }

    internal int QueuedFills { get; set; }

    internal int ProcessedFills { get; private set; }

    [CalledByAnimation]
    public void ANM_CakeFlyout()
    {
        if (ProcessedFills >= QueuedFills) return;
        ProcessedFills++;
        Service.TryGet<HapticService>()?.MediumImpact();
    }

    protected override void OnEnable() => QueuedFills = ProcessedFills = 0;
}
