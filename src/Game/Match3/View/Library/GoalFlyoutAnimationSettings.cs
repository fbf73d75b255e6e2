namespace Lumavale.Match3.View;

/// <summary>The flight of an icon to its goal. Where there is a least and a most, chance decides.</summary>
public sealed class GoalFlyoutAnimationSettings
{
    public float MinFlyoutTime { get; set; } = .8f;

    public float MaxFlyoutTime { get; set; } = 1;

    /// <summary>How far it swings out to the side, in cells.</summary>
    public float MinPopUpDistance { get; set; } = .5f;

    public float MaxPopUpDistance { get; set; } = 1;

    /// <summary>A second swing, late in the flight.</summary>
    public float MaxArcLength { get; set; } = 1;

    /// <summary>In degrees.</summary>
    public float MaxRotation { get; set; } = 90;

    /// <summary>The last part of the flight, in which it shrinks to <see cref="MinScale"/>.</summary>
    public float ScaleDownTime { get; set; } = .1f;

    public float MinScale { get; set; } = .5f;

    /// <summary>1 flies evenly; more starts slower and arrives faster.</summary>
    public float MoveToIconEaseInPower { get; set; } = 5;
}
