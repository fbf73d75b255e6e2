using System.Numerics;

namespace Lumavale.Events;

/// <summary>One of the gramophone records that float on the lake.</summary>
public sealed class MovementPosition : Component
{
    const string On = nameof(On);
    /// <summary>Size of a crowd in a wide window, where all records are about equally far away.</summary>
    const float WideScale = .9f;

    [NeedsAnimator(Parameters = [On])]
    public required Animator stageAnimator;
    public required SceneObject stageSpotlight;
    public required SceneObject Tick { get; set; }
    /// <summary>The size of a crowd that stands here.</summary>
    public float distanceScale = 1;

    public float CrowdScale => WhenWide.IsWide ? WideScale : distanceScale;

    /// <summary>Place of the record, from the middle of the screen.</summary>
    public Vector2 Place => Object.LocalPosition;

    /// <summary>The same for a place in the crowd, given in pixels of a crowd in full size.</summary>
    public Vector2 PlaceOf(Vector2 inCrowd) => Place + inCrowd * CrowdScale;

    public void Show(bool isReached, bool hasCrowd)
    {
        stageAnimator.SetBool(On, isReached);
        stageSpotlight.SetActive(hasCrowd);
        Tick.SetActive(isReached && !hasCrowd);
    }
}
