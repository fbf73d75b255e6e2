/*
 * Sets up a level's board so that it can be played by commands and filmed without a player. The
 * constructor connects controller, view and camera and starts the game, which then advances with
 * the frame loop; Do passes single actions to it between steps.
 */
using System.Numerics;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.BoardFilm;

/// <summary>A level's board with its view, and a camera over a part of it.</summary>
sealed class ShownBoard
{
    readonly BoardUI boardUI;
    readonly BoardState board;

    public ShownBoard(Match3Level level, (float Left, float Top, float Width, float Height) cells)
    {
        var library = Assets.Load<ViewLibrary>("match3/view-library");
        var view = new AnimatedBoardView(library.AnimationSettings);
        var controller = new BoardController(level, view, 1);
        board = controller.BoardState;
        boardUI = new(controller, library, library.GetNewBoardContainer());
        // The view comes before the controller and the board's UI after it, so the view can get
        // its UI only now.
        view.SetBoardUI(boardUI);

        // Cells have their middles at whole numbers, and rows go down. Cells 1,1,4,3 span columns
        // 1 to 4 and rows 1 to 3, with the middle at (2.5, -2).
        var middle = new Vector2(cells.Left + (cells.Width - 1) / 2, -cells.Top - (cells.Height - 1) / 2);
        var camera = new SceneObject("Camera") { LocalPosition = middle }.Add<Camera>();
        (camera.Size, camera.Background) = (cells.Height / 2, Color.Parse("#8CCBF2"));
        FrameLoop.Each(FramePoint.Update, boardUI.UpdateViews);
        boardUI.RunGame(CancellationToken.None).Forget("The game");
    }

    /// <summary>"swap 1,0 2,0", "hit 3,4" or "touch 3,4".</summary>
    public void Do(string[] words)
    {
        var at = Position(words[1]);
        switch (words[0])
        {
            case "swap": boardUI.SetPendingSwap(board.Tiles[at]!, Position(words[2])); break;
            case "hit": board.Damage(at, 1); break;
            case "touch":
                // A touch is a selection and its release, both within one frame.
                boardUI.OnTileSelectionChanged(at, true, false);
                boardUI.OnTileSelectionChanged(at, false, false);
                break;
            default: throw new FormatException($"Nobody knows how to {words[0]}");
        }
    }

    static BoardPosition Position(string text) => text.Split(',') is [var x, var y] ? (int.Parse(x), int.Parse(y)) : throw new FormatException($"{text} is no cell");
}
