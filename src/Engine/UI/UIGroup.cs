namespace Lumavale.Engine;

/// <summary>Opacity and touch of everything below its object. Groups inside groups multiply their opacity, and forbid together.</summary>
public sealed class UIGroup : DrawScope
{
    public float Opacity { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Off: buttons and other controls below don't react, but still cover what lies behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: pointers go through to what lies behind.</summary>
    public bool BlocksPointers { get; set; } = true;

    /// <summary>No group on the object or above it forbids touch.</summary>
    public static bool AllowTouch(SceneObject target)
    {
        for (var above = target; above != null; above = above.Parent)
            if (above.Get<UIGroup>() is { Interactable: false, IsOn: true }) return false;
        return true;
    }

    /// <summary>No group on the object or above it lets pointers through.</summary>
    public static bool StopPointers(SceneObject target)
    {
        for (var above = target; above != null; above = above.Parent)
            if (above.Get<UIGroup>() is { BlocksPointers: false, IsOn: true }) return false;
        return true;
    }

    protected internal override float OpacityBelow => Opacity;
}
