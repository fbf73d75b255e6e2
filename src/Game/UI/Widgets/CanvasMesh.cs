namespace Lumavale.UI;

/// <summary>Draws a mesh as a part of the interface.</summary>
public sealed class CanvasMesh : UIGraphic
{
    [NotAuthored]
    public Mesh? CustomMesh { get; set; }

    protected override void Draw(Painter painter, Color tint)
    {
        if (CustomMesh != null) painter.Draw(CustomMesh, tint);
    }
}
