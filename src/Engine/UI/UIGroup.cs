namespace Lumavale.Engine;

/// <summary>
/// Decides on opacity, brightness and touch of everything below its object. Groups inside groups multiply their opacity and brightness; what one of them
/// forbids is forbidden.
/// </summary>
public sealed class UIGroup : Component
{
    static int version;
    UIGroup? above;

    /// <summary>The versions of the hierarchy and of all groups for which <see cref="above"/> was found.</summary>
    (int Hierarchy, int Groups) versionsOfAbove = (-1, -1);

    public float Opacity { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Above 1 everything below is lighter than it was drawn.</summary>
    public float Brightness { get; set; } = 1;

    /// <summary>False when buttons and other controls below don't react, but still cover what lies behind them.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>False when pointers go through to what lies behind.</summary>
    public bool BlocksPointers { get; set; } = true;

    /// <summary>The nearest group that is on, at the object or above it. Its totals include all groups above it.</summary>
    public static UIGroup? Of(SceneObject? target)
    {
        for (; target != null; target = target.Parent)
            for (int i = 0; i < target.Components.Count; i++)
                if (target.Components[i] is UIGroup { IsOn: true } group) return group;
        return null;
    }

    /// <summary>The opacity, multiplied by that of all groups above.</summary>
    public float TotalOpacity => Opacity * (Above?.TotalOpacity ?? 1);

    /// <summary>The brightness, multiplied by that of all groups above.</summary>
    public float TotalBrightness => Brightness * (Above?.TotalBrightness ?? 1);

    /// <summary>True when this group and all above it allow touch.</summary>
    public bool AllowsTouch => Interactable && (Above?.AllowsTouch ?? true);

    /// <summary>True when this group and all above it stop pointers.</summary>
    public bool StopsPointers => BlocksPointers && (Above?.StopsPointers ?? true);

    protected internal override void OnEnable() => MarkChanged();

    protected internal override void OnDisable() => MarkChanged();

    static void MarkChanged()
    {
        version++;
        DrawList.MarkUnsorted();
    }

    UIGroup? Above
    {
        get
        {
            if (versionsOfAbove == (SceneObject.HierarchyVersion, version)) return above;
            versionsOfAbove = (SceneObject.HierarchyVersion, version);
            return above = Of(Object.Parent);
        }
    }
}
