namespace Lumavale.Engine;

/// <summary>
/// Shows what lies below its object only inside its rectangle, and lets pointers reach it only there. Masks inside masks leave the common part.
/// </summary>
public sealed class UIMask : DrawScope
{
    /// <summary>Rounds the corners of what is seen.</summary>
    public Corners Corners { get; set; }

    protected internal override Box? Area => Object.Rect?.Area;

    protected internal override Corners AreaCorners => Corners;
}
