using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Tests;

/// <summary>The game as a player has it, from its start on; only the picture is missing.</summary>
public class WholeGameTests : GameTest
{
    [Fact]
    public void A_level_opens_and_a_finger_makes_a_move()
    {
        ContentFolders.Open();
        GameStart.Open();
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/main/001");
        StepUntil(Wait.Until(() => Service.TryGet<GameSpecificMatch3Service>()?.BoardUI is { } ui && ui.MoveInputAllowed()).AsTask());

        var (board, player) = (Service.Get<GameSpecificMatch3Service>().BoardUI!, Service.Get<GameSpecificMatch3Service>().BoardController!);
        var (turns, move) = (player.TurnsRemaining, Match3AI.FindAllPossibleMoves(player)[0]);
        Input.Press(Camera.Main!.ToScreen(board.BoardToWorldPosition(move.TileA)), pointer: 1);
        Step(2);
        Input.Move(Camera.Main.ToScreen(board.BoardToWorldPosition(move.TileB)), pointer: 1);
        Step(2);
        Input.Release(Camera.Main.ToScreen(board.BoardToWorldPosition(move.TileB)), pointer: 1);
        Step(60);
        StepUntil(Wait.Until(board.MoveInputAllowed).AsTask());
        Assert.Equal(turns - 1, player.TurnsRemaining);
    }
}
