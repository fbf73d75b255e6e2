using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>Draws each wall as a sprite on the side between two cells.</summary>
public sealed class Sprite_WallView : WallView
{
    /// <summary>The picture of a horizontal wall. For a vertical one it is turned, unless there is a <see cref="VerticalWallSprite"/>.</summary>
    public Picture? WallSprite { get; set; }

    public Picture? VerticalWallSprite { get; set; }

    public SortingLayer SortingLayer { get; set; }

    public int SortingOrder { get; set; }

    public override void OnBoardCreated(BoardController boardController, BoardUI boardUI)
    {
        if (WallSprite == null) throw new InvalidOperationException($"No wall sprite set for {Name}");
        var board = boardController.BoardState;
        for (int slot = 0; slot < board.HorizontalWalls.Slots.Length; slot++)
        {
            var position = board.HorizontalWalls.PositionOf(slot);
            if (board.HorizontalWalls[position]) CreateWallSprite(position, horizontal: true, boardUI);
            if (board.VerticalWalls[position]) CreateWallSprite(position, horizontal: false, boardUI);
        }
    }

    void CreateWallSprite(BoardPosition position, bool horizontal, BoardUI boardUI)
    {
        var wall = new SceneObject("Wall", boardUI.BoardContainer)
        {
            LocalPosition = BoardUI.BoardToLocalPosition(position) + (horizontal ? new Vector2(0, -.5f) : new Vector2(.5f, 0)),
        };
        // Light always comes from the same side, so a picture of its own is better than a turned one.
        if (!horizontal && VerticalWallSprite == null) wall.LocalRotation = 90;
        var sprite = wall.Add<Sprite>();
        sprite.Picture = horizontal ? WallSprite : VerticalWallSprite ?? WallSprite;
        sprite.SortingLayer = SortingLayer;
        sprite.Order = SortingOrder;
    }
}
