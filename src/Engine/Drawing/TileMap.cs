using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Many pictures on a grid, drawn as one thing: a floor, a frame, a layer of ice. Cell (0, 0) has its lower left corner at the object's position;
/// cells may be negative.
/// </summary>
public sealed class TileMap : Renderer
{
    readonly Dictionary<(int X, int Y), Tile> tiles = [];
    Box? bounds;

    /// <summary>Size in the object's own units.</summary>
    public Vector2 CellSize
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            bounds = null;
        }
    } = Vector2.One;

    public int Count => tiles.Count;

    /// <summary>Fills a cell, or empties it when there is no picture. The picture's pivot lies in the middle of the cell.</summary>
    /// <param name="pose">Turns, mirrors or moves the picture about the middle of its cell; see <see cref="Turned"/>.</param>
    public void Set(int x, int y, Picture? picture, Matrix3x2? pose = null, Color? tint = null)
    {
        if (picture == null) tiles.Remove((x, y));
        else tiles[(x, y)] = new Tile(picture, pose ?? Matrix3x2.Identity, tint ?? Color.White);
        bounds = null;
    }

    public void Clear()
    {
        tiles.Clear();
        bounds = null;
    }

    /// <summary>A pose for <see cref="Set"/>: first mirrored, then turned counter-clockwise.</summary>
    public static Matrix3x2 Turned(float degrees, bool mirrored = false) =>
        Matrix3x2.CreateScale(mirrored ? -1 : 1, 1) * Matrix3x2.CreateRotation(degrees * (MathF.PI / 180));

    public override Box Bounds => bounds ??= tiles.Count == 0 ? default : tiles.Select(t => BoxOf(t.Key, t.Value)).Aggregate((a, b) => a.Union(b));

    protected internal override void Draw(Painter painter, Color tint)
    {
        foreach (var ((x, y), tile) in tiles)
        {
            if (!tile.Picture.Exists()) continue;
            var at = Matrix3x2.CreateTranslation(LocalCenter(x, y));
            using (painter.Move(tile.Pose * at)) painter.Draw(tile.Picture, tile.Picture.WorldBox, tint * tile.Tint);
        }
    }

    Vector2 LocalCenter(int x, int y) => new Vector2(x + .5f, y + .5f) * CellSize;

    Box BoxOf((int X, int Y) cell, Tile tile)
    {
        var box = tile.Picture.WorldBox.Transform(tile.Pose);
        return box with { Min = box.Min + LocalCenter(cell.X, cell.Y) };
    }

    readonly record struct Tile(Picture Picture, Matrix3x2 Pose, Color Tint);
}
