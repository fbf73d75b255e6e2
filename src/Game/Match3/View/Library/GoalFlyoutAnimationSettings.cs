namespace Lumavale.Match3.View;

/// <summary>The flight of an icon to its goal. Values between a Min and a Max are drawn at random.</summary>
public sealed class GoalFlyoutAnimationSettings
{
    public float MinFlyoutTime { get; set; } = .8f;

    public float MaxFlyoutTime { get; set; } = 1;

    /// <summary>How far the icon swings out to the side, in cells.</summary>
    public float MinPopUpDistance { get; set; } = .5f;

    public float MaxPopUpDistance { get; set; } = 1;

    /// <summary>How far the icon swings a second time, late in the flight, in cells.</summary>
    public float MaxArcLength { get; set; } = 1;

    /// <summary>Degrees.</summary>
    public float MaxRotation { get; set; } = 90;

    /// <summary>The length of the last part of the flight, in which the icon shrinks to <see cref="MinScale"/>.</summary>
    public float ScaleDownTime { get; set; } = .1f;

    public float MinScale { get; set; } = .5f;

    /// <summary>1 flies evenly; more starts slower and arrives faster.</summary>
    public float MoveToIconEaseInPower { get; set; } = 5;
}
