namespace Lumavale.UI;

/// <summary>What a <see cref="TweenData"/> moves, and how it reads its <c>From</c> and <c>To</c>. Authored files may hold the numbers.</summary>
public enum AnimationType
{
    /// <summary>Nothing; it is over at once.</summary>
    None = 0,
    /// <summary>Plays the child tweens at their start times.</summary>
    Sequence = 1,

    Scale = 100,
    /// <summary>By the first number alone, on both axes.</summary>
    ScaleUniform = 101,
    /// <summary>From the present scale.</summary>
    ScaleUniformTo = 102,

    /// <summary>In the world.</summary>
    Translate = 200,
    TranslateLocal = 201,
    /// <summary>From where it is, by <c>To</c>.</summary>
    TranslateRelative = 202,
    /// <summary>From where it is.</summary>
    TranslateTo = 203,
    /// <summary>From <c>From</c> away, back to where it is.</summary>
    TranslateRelativeFrom = 204,
    TranslateLocalFrom = 205,
    /// <summary>The anchored position of a rectangle.</summary>
    TranslateAnchoredPosition = 206,

    /// <summary>In the world; angles are the third number, as only that axis can be seen.</summary>
    Rotate = 300,
    RotateLocal = 301,
    /// <summary>In the world; angles are the first number.</summary>
    RotateZ = 302,
    RotateZLocal = 303,
    /// <summary>By the first number of <c>To</c>.</summary>
    RotateZRelative = 304,

    /// <summary>The opacity of a group, an image or a sprite; the first numbers.</summary>
    Fade = 400,

    /// <summary>A tween that code has put into <see cref="TweenData.CustomTween"/>.</summary>
    Custom = 999999,
}
