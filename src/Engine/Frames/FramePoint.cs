namespace Lumavale.Engine;

/// <summary>The points that every frame passes, in this order.</summary>
public enum FramePoint
{
    /// <summary>Pointer and key events reach the interface.</summary>
    Input,
    /// <summary>Zero, one or several steps of <see cref="Time.FixedDelta"/>.</summary>
    FixedStep,
    /// <summary>Components start and update.</summary>
    Update,
    /// <summary>Waits that are due go on, and results of workers come back.</summary>
    Awaits,
    /// <summary>Tweens, then animators move what they own.</summary>
    Animation,
    /// <summary>Components change what animation has just set.</summary>
    LateUpdate,
    /// <summary>For what has to follow objects that moved in the late update.</summary>
    AfterLateUpdate,
    /// <summary>Layouts are up to date, and the picture is drawn next.</summary>
    Draw,
    EndOfFrame,
}
