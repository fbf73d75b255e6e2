namespace Lumavale.UI;

/// <summary>
/// A tween as a component holds it: its own, or a preset, with what is different here. Played is always a copy, made at the first use.
/// <code>
/// &lt;OnShow Preset="tweens/pop-up" OverrideDelay=".2"/&gt;
/// &lt;OnHide&gt;&lt;Tween AnimationType="Scale" From="1" To="0" Duration=".2" Easing="InBack"/&gt;&lt;/OnHide&gt;
/// </code>
/// </summary>
public sealed class TweenEntry
{
    /// <summary>As <see cref="OverrideTarget"/>: the root itself, whatever the tween names.</summary>
    public const string OverrideTargetThis = "__THIS";

    TweenData? currentTween;

    [Authored("Tween")]
    public TweenData Inline { get; set; } = new();

    /// <summary>Used instead of the own tween.</summary>
    public TweenPreset? Preset { get; set; }

    /// <summary>A readable name for a preset.</summary>
    public string EntryName { get; set; } = "";

    public string OverrideTarget { get; set; } = "";

    /// <summary>In seconds; below 0 the tween's own duration counts.</summary>
    [Authored("OverrideDuration")]
    public float OwnDuration { get; set; } = -1;

    /// <inheritdoc cref="OwnDuration"/>
    [Authored("OverrideDelay")]
    public float OwnDelay { get; set; } = -1;

    /// <summary>A label for authors.</summary>
    public string Group { get; set; } = "";

    public bool HasPreset => Preset.Exists();

    /// <summary>What a sequence reckons with: only presets are overridden there.</summary>
    public float OverrideDuration => HasPreset ? OwnDuration : -1;

    /// <inheritdoc cref="OverrideDuration"/>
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
            return currentTween = copy;
        }
    }

    /// <summary>The next use copies the tween afresh.</summary>
    public void ResetCurrentTween() => currentTween = null;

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
