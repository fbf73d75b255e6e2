namespace Lumavale.Engine;

/// <summary>
/// A picture that is not seen itself, but shows or hides parts of the renderers that ask for it (<see cref="Renderer.Masking"/>):
/// of those below the same <see cref="SortingGroup"/>, or of all when it stands in none.
/// </summary>
public sealed class SpriteMask : Component
{
    /// <summary>None: nothing is masked.</summary>
    public Picture? Picture { get; set; }

    internal bool Covers(Box world) => IsOn && Picture.Exists() && Picture.WorldBox.Transform(Object.LocalToWorld).Overlaps(world);

    internal void Draw(Painter painter) => painter.Draw(Picture!, Picture!.WorldBox, Color.White);
}

public enum Masking { None, VisibleInside, VisibleOutside }
