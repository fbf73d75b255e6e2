namespace Lumavale.UI;

/// <summary>Draws a mesh of the game's own in the interface.</summary>
public sealed class CanvasMesh : UIGraphic
{
    [NotAuthored]
    public Mesh? CustomMesh { get; set; }

    protected override void Draw(Painter painter, Color tint)
    {
        if (CustomMesh != null) painter.Draw(CustomMesh, tint);
    }
}
