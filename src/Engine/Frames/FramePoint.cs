namespace Lumavale.Engine;

/// <summary>The points that every frame passes, in this order.</summary>
public enum FramePoint
{
    /// <summary>Pointer and key events reach the interface.</summary>
    Input,
    /// <summary>None, one or several steps of <see cref="Time.FixedDelta"/>.</summary>
    FixedStep,
    /// <summary>Components start and update.</summary>
    Update,
    /// <summary>Waits that are due go on, and results of workers come back.</summary>
    Awaits,
    /// <summary>Tweens, then animators move what they own.</summary>
    Animation,
    /// <summary>Components have the last word on what animation has just set.</summary>
    LateUpdate,
    /// <summary>What must follow objects that moved in the late update.</summary>
    AfterLateUpdate,
    /// <summary>Layouts are brought up to date; then the picture, where one is wanted.</summary>
    Draw,
    EndOfFrame,
}
