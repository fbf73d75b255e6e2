using System.Numerics;
using Lumavale.LevelFlow;

namespace Lumavale.Match3.View;

/// <summary>How the board is framed, shaken and left, in the game as it starts.</summary>
public sealed class CameraTests : StartedGameTest
{
    static Match3CameraService BoardCamera => Service.Get<Match3CameraService>();
    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    [Theory]
    [InlineData(1080, 1920, 8.22f)]
    [InlineData(1536, 2048, 7.5f)]
    [InlineData(1440, 1080, 7.5f)]
    [InlineData(1920, 1080, 6.2f)] // a wide window has a padding of its own
    public void The_largest_board_fits_every_screen_also_when_a_window_changes_its_shape(int width, int height, float size)
    {
        BoardCamera.BoardPadding = new Vector2(9.25f, 15) - new Vector2(BoardCamera.MaxBoardViewSize.Width, BoardCamera.MaxBoardViewSize.Height);
        Display.OpenMemory(width + 1, height);
        Step();
        Display.OpenMemory(width, height);
        Step();
        Assert.Equal(size, Camera.Main!.Size, .01f);
    }

    [Fact]
    public void Goals_and_boosters_stay_in_the_window_and_off_the_board_while_it_turns_wide_and_upright_again()
    {
        var screen = Service.Get<UIPanelService>().Show(BoardCamera.match3PanelID).Object;
        Step(60);
        foreach (var (width, height) in new[] { (1080, 1920), (1620, 1080), (1080, 1920) })
        {
            Display.OpenMemory(width, height);
            Step();
            var view = Camera.Main!.View;
            var board = new Box(view.Center - new Vector2(4.5f, 4.5f), new Vector2(9));
            foreach (string part in new[] { "Top/Bar", "Top/Rosette", "Boosters/Hammer", "Boosters/Glove" })
            {
                var bounds = screen.Find(part)!.Rect!.WorldBounds;
                Assert.True(view.Contains(bounds.Min) && view.Contains(bounds.Max) && !bounds.Overlaps(board), $"{part} at {width} x {height}");
            }
        }
    }

    [Fact]
    public void Shakes_add_up_to_one_and_leave_the_board_where_it_was()
    {
        BoardCamera.ShakeCamera(.9f);
        BoardCamera.ShakeCamera(.9f);
        Step();
        // The noise passes through zero now and then.
        if (Match3.Object.Position == Vector2.Zero) Step();
        Assert.NotEqual(Vector2.Zero, Match3.Object.Position);
        Assert.InRange(Match3.Object.Position.Length(), 0, BoardCamera.maxTranslationalShake * 1.5f);
        Step(60);
        Assert.Equal((Vector2.Zero, 0f), (Match3.Object.Position, Match3.Object.Rotation));
    }

    [Fact]
    public void The_camera_goes_on_with_the_board_but_not_without_it()
    {
        StepUntil(Match3.EndLevel());
        Match3TestLevel.Instance!.TestLevel = Assets.Load<Match3Level>("levels/samples/sections");
        StepUntil(Service.Get<GameSpecificMatch3LevelService>().LoadLevel(1, 1));
        Match3.PlayLevel();
        Step(60);
        var first = Camera.Main!.Object.Position;
        Match3.BoardController!.Goals[0].InstantlyCompleteGoal();
        Step(60 + 30); // the pause before the pan, and about half of the pan
        var onItsWay = Camera.Main.Object.Position;
        Assert.InRange(onItsWay.Y, first.Y - 11.9f, first.Y - .1f);
        StepUntil(Match3.EndLevel());
        onItsWay = Camera.Main.Object.Position;
        Step(60);
        Assert.Equal(onItsWay, Camera.Main.Object.Position);
    }
}
