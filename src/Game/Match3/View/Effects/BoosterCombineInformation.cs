namespace Lumavale.Match3.View;

/// <summary>Two power-ups that combine, in the order of the board: from the left or, one above the other, from the top.</summary>
public readonly record struct BoosterCombineInformation
{
    /// <param name="tileA">The power-up that the player moved.</param>
    public BoosterCombineInformation(Bomb_Tile? tileA, SceneObject_TileViewData? dataA, Bomb_Tile? tileB, SceneObject_TileViewData? dataB)
    {
        if (tileA == null || dataA == null || tileB == null || dataB == null)
            throw new InvalidOperationException("Trying to do a homing combine animation but cant find the second tile");
        // The rules have swapped the two already, but the player still sees them where they were.
        var a = BoardUI.LocalPositionToBoard(dataA.Position);
        var b = BoardUI.LocalPositionToBoard(dataB.Position);
        PlayerDragDirection =
            a.X < b.X ? Direction.Right
            : a.Y < b.Y ? Direction.Down
            : a.X > b.X ? Direction.Left
            : Direction.Up;
        bool isAFirst = PlayerDragDirection is Direction.Right or Direction.Down;
        LeftBombTile = isAFirst ? tileA : tileB;
        LeftBombData = isAFirst ? dataA : dataB;
        RightBombTile = isAFirst ? tileB : tileA;
        RightBombData = isAFirst ? dataB : dataA;
    }

    public Bomb_Tile LeftBombTile { get; }

    public Bomb_Tile RightBombTile { get; }

    public SceneObject_TileViewData LeftBombData { get; }

    public SceneObject_TileViewData RightBombData { get; }

    public Direction PlayerDragDirection { get; }
}
