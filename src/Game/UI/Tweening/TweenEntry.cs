namespace Lumavale.UI;

/// <summary>
/// The tween of a component: one of its own, or a preset with some changes. It always plays a copy, which is made at the first use.
/// <code>
/// &lt;OnShow Preset="tweens/pop-up" OverrideDelay=".2"/&gt;
/// &lt;OnHide&gt;&lt;Tween AnimationType="Scale" From="1" To="0" Duration=".2" Easing="InBack"/&gt;&lt;/OnHide&gt;
/// </code>
/// </summary>
public sealed class TweenEntry
{
    /// <summary>The value of <see cref="OverrideTarget"/> that stands for the root itself, whatever child the tween names.</summary>
    public const string OverrideTargetThis = "__THIS";

    TweenData? currentTween;

    [Authored("Tween")]
    public TweenData Inline { get; set; } = new();

    /// <summary>A shared tween that is used instead of <see cref="Inline"/>.</summary>
    public TweenPreset? Preset { get; set; }

    /// <summary>A readable name for a preset.</summary>
    public string EntryName { get; set; } = "";

    public string OverrideTarget { get; set; } = "";

    /// <summary>Seconds that replace those of the tween; below 0 to keep them.</summary>
    [Authored("OverrideDuration")]
    public float OwnDuration { get; set; } = -1;

    /// <inheritdoc cref="OwnDuration"/>
    [Authored("OverrideDelay")]
    public float OwnDelay { get; set; } = -1;

    /// <summary>A label for authors.</summary>
    public string Group { get; set; } = "";

    public bool HasPreset => Preset.Exists();

    /// <summary><see cref="OwnDuration"/> of a preset, otherwise -1. A sequence calculates its length with this.</summary>
    public float OverrideDuration => HasPreset ? OwnDuration : -1;

    /// <summary><see cref="OwnDelay"/> of a preset, otherwise -1. A sequence calculates its length with this.</summary>
    public float OverrideDelay => HasPreset ? OwnDelay : -1;

    public string TweenName => HasPreset && EntryName != "" ? EntryName : Tween.TweenName;

    /// <summary>The copy that this entry plays.</summary>
    public TweenData Tween
    {
        get
        {
            if (currentTween != null) return currentTween;
            var copy = (HasPreset ? Preset!.Tween : Inline).Clone();
            copy.SetTargetOverride(OverrideTarget switch { "" => null, OverrideTargetThis => "", _ => OverrideTarget });
            copy.SetDurationOverride(Math.Max(-1, OwnDuration));
            copy.SetDelayOverride(Math.Max(-1, OwnDelay));
            currentTween = copy;
            return copy;
        }
    }

    /// <summary>Makes the next use copy the tween again.</summary>
    public void ResetCurrentTween() => currentTween = null;

    /// <summary>Copies everything but the readable name.</summary>
    public TweenEntry Clone() => new()
    {
        Inline = Inline.Clone(),
        Preset = Preset,
        OverrideTarget = OverrideTarget,
        OwnDuration = OwnDuration,
        OwnDelay = OwnDelay,
        Group = Group,
    };
}
