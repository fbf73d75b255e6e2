using Lumavale.Async;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.UI;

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
        StepUntil(GameSpecificMatch3Service.WaitForEvent<Match3BoardSlideInComplete>());
        Step(2);

        var board = Service.Get<GameSpecificMatch3Service>().BoardUI!;
        var controller = Service.Get<GameSpecificMatch3Service>().BoardController!;
        int turns = controller.TurnsRemaining;
        var move = Match3AI.FindAllPossibleMoves(controller)[0];
        StepUntil(Wait.Until(() => Playtests.Sight.GestureOf(move) != null).AsTask());
        Perform(Playtests.Sight.GestureOf(move)!);
        Step(60);
        StepUntil(Wait.Until(board.MoveInputAllowed).AsTask());
        Assert.Equal(turns - 1, controller.TurnsRemaining);
    }

    [Fact]
    public void The_game_plays_one_level_after_another_by_itself()
    {
        ContentFolders.Open();
        GameStart.Open();
        var levels = new Queue<Match3Level>(Assets.LoadAll<Match3Level>("levels/main").Where((_, index) => index % 8 == 0));
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        var played = place.Add<Match3TestLevel>();
        played.TestLevel = levels.Dequeue();
        EventManager.Listen<GameStartupCompleteEvent>(() => Service.Get<AutoplayService>().StartAutoplay());
        EventManager.Listen<LevelCompleteEvent>(() => played.TestLevel = levels.Count > 0 ? levels.Dequeue() : null);
        for (int frame = 0; played.TestLevel != null; frame++)
        {
            Assert.True(frame < 200_000, $"{played.TestLevel.Name} does not end");
            Step();
        }
        Service.Get<AutoplayService>().StopAutoplay();
    }

    /// <summary>Signs in at a server that refuses as often as it is told to.</summary>
    sealed class Login : IServiceAsync
    {
        public static int Refusals;

        public Task InitEssentials() => AsyncCall.TryAllowRetry(
            () => Refusals-- > 0 ? Task.FromException(new IOException("InternalServerError")) : Task.CompletedTask, null, null, AsyncCall.LoadingScreenType.LoadingScreen);

        public Task InitFinal() => Task.CompletedTask;
    }

    [Fact]
    public void A_player_who_cannot_sign_in_is_asked_before_there_is_a_screen_and_then_plays()
    {
        ContentFolders.Open();
        Assets.Load<GameSettings>("framework/settings").ServiceTypes.Insert(0, nameof(Login));
        Login.Refusals = 2; // the game tries again by itself once, and then asks
        Services.QVAnalyticsService.AgreeInAdvance();
        GameStart.Open();
        StepUntil(Wait.Until(() => IsOpen(UIPanelIds.Error)).AsTask(), 200);
        Step(60);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal(2, TakeErrors().Length);

        Service.Get<UIPanelService>().GetPanel(UIPanelIds.Error).Object.GetAllBelow<UIButton>().Single(button => button.Object.IsActive).OnClick.Invoke();
        Step(120);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised && !GameFSM.FSM.IsInState("Loading"));
        Assert.False(IsOpen(UIPanelIds.Error) || IsOpen(UIPanelIds.Loading));

        static bool IsOpen(PanelID panel) => Service.TryGet<UIPanelService>()?.ActivePanels.Contains(panel) == true;
    }
}
