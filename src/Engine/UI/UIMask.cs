namespace Lumavale.Engine;

/// <summary>
/// Shows what lies below its object only inside its rectangle, and lets pointers reach it only there. Masks inside masks show only their common part. A mask
/// of another canvas doesn't count for an object that a <see cref="UICanvas"/> sorts apart.
/// </summary>
public sealed class UIMask : Component
{
    /// <summary>The opacity of this picture, stretched over the rectangle, decides what is seen; null for the plain rectangle.</summary>
    public Picture? Shape { get; set; }

    /// <summary>Rounds the corners of the plain rectangle.</summary>
    public Corners Corners { get; set; }

    /// <summary>True to show what lies outside instead, as around a hole.</summary>
    public bool Inverted { get; set; }

    internal Box Rect => Object.Rect?.Area ?? default;

    protected internal override void OnEnable() => DrawList.MarkUnsorted();

    protected internal override void OnDisable() => DrawList.MarkUnsorted();
}
