namespace Lumavale.UI;

/// <summary>What a <see cref="TweenData"/> moves, and how it reads its <c>From</c> and <c>To</c>. The server's documents may hold the numbers.</summary>
public enum AnimationType
{
    /// <summary>Moves nothing, and completes at once.</summary>
    None = 0,
    /// <summary>Plays the child tweens at their start times.</summary>
    Sequence = 1,

    Scale = 100,
    /// <summary>Scales both axes alike. Only the first number counts.</summary>
    ScaleUniform = 101,
    /// <summary>Like <see cref="ScaleUniform"/>, but it starts at the present scale.</summary>
    ScaleUniformTo = 102,

    /// <summary>Moves in the world, from <c>From</c> to <c>To</c>.</summary>
    Translate = 200,
    TranslateLocal = 201,
    /// <summary>Moves by <c>To</c> from the present position.</summary>
    TranslateRelative = 202,
    /// <summary>Moves from the present position to <c>To</c>.</summary>
    TranslateTo = 203,
    /// <summary>Starts <c>From</c> away from the present position, and moves back to it.</summary>
    TranslateRelativeFrom = 204,
    /// <summary>Like <see cref="TranslateRelativeFrom"/>, but in its parent instead of the world.</summary>
    TranslateLocalFrom = 205,
    /// <summary>The anchored position of a rectangle.</summary>
    TranslateAnchoredPosition = 206,

    /// <summary>Rotates in the world. The third number is the angle, because only that axis can be seen.</summary>
    Rotate = 300,
    RotateLocal = 301,
    /// <summary>Rotates in the world. The first number is the angle.</summary>
    RotateZ = 302,
    RotateZLocal = 303,
    /// <summary>Rotates by the first number of <c>To</c>.</summary>
    RotateZRelative = 304,

    /// <summary>Changes the opacity of a group, an image or a sprite. Only the first number counts.</summary>
    Fade = 400,

    /// <summary>A tween that code has put into <see cref="TweenData.CustomTween"/>.</summary>
    Custom = 999999,
}
