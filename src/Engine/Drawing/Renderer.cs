using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// A component that can be seen: a sprite, an image of the interface, a text, particles. All of them are drawn in one list, sorted by
/// layer, order and place in the scene. Below a <see cref="UICanvas"/> or a <see cref="SortingGroup"/> the group's layer and order count first,
/// so that it stays together.
/// </summary>
public abstract class Renderer : Component
{
    public SortingLayer SortingLayer { get; set => DrawList.Set(ref field, value); }

    public int Order { get; set => DrawList.Set(ref field, value); }

    /// <summary>Multiplied with every colour that is drawn.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Null for normal blending without a shader.</summary>
    public Material? Material { get; set; }

    /// <summary>Shader values for this renderer alone, which replace those of its material.</summary>
    public ShaderValues? Values { get; set; }

    /// <summary>How a <see cref="SpriteMask"/> changes what is seen of the renderer.</summary>
    public Masking Masking { get; set; }

    /// <summary>The area that it covers, in the object's own coordinates. It is not drawn while this area is out of view.</summary>
    public abstract Box Bounds { get; }

    /// <summary>True when bounds and drawing are in coordinates of the world, not of the object: for what stays behind when the object moves on.</summary>
    protected internal virtual bool StaysInWorld => false;

    internal Matrix3x2 Pose => StaysInWorld ? Matrix3x2.Identity : Object.LocalToWorld;

    /// <summary>
    /// Draws in the object's own coordinates, y up. <paramref name="tint"/> is the renderer's tint with the opacity of all groups above.
    /// Must not change the scene.
    /// </summary>
    protected internal abstract void Draw(Painter painter, Color tint);

    /// <summary>True where pointers end at this renderer, instead of going on to what lies behind it.</summary>
    protected internal virtual bool TakesPointer(Vector2 world) => false;
}
