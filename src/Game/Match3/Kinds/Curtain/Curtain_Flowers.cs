namespace Lumavale.Match3.View;

/// <summary>The flowers along a curtain's rod: a spray in the middle, one at each end, and two sorts in turn between them.</summary>
public sealed class Curtain_Flowers : Component
{
    public required SceneObject FlowerParent { get; set; }

    public required SceneObject LeftPiece { get; set; }

    public required SceneObject RightPiece { get; set; }

    public required SceneObject MiddlePieceOneTemplate { get; set; }

    public required SceneObject MiddlePieceTwoTemplate { get; set; }

    public void CreateFlowers(int tileWidth)
    {
        float half = (tileWidth - 1) / 2f;
        LeftPiece.LocalPosition = new(-half, 0);
        RightPiece.LocalPosition = new(half, 0);
        bool isOneFirst = Chance.Value >= .5f;
        int piecesOnEachSide = tileWidth / 2 - 1;
        for (int i = 0; i < 2 * piecesOnEachSide; i++)
        {
            // The places are 1, -1, 2, -2 and so on. Along the rod, the two sorts alternate.
            int place = (1 + i / 2) * (i % 2 == 0 ? 1 : -1);
            var template = ((i + 1) / 2 % 2 == 0) == isOneFirst ? MiddlePieceOneTemplate : MiddlePieceTwoTemplate;
            var piece = template.Instantiate(FlowerParent, active: true);
            piece.LocalPosition = new(place, 0);
            piece.LocalScale = new(Chance.Value < .5f ? -1 : 1, 1);
        }
    }
}
