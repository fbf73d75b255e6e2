namespace Lumavale.Match3.View;

/// <summary>Draws the walls of a new board.</summary>
public abstract class WallView : Asset
{
    public abstract void OnBoardCreated(BoardController boardController, BoardUI boardUI);
}
