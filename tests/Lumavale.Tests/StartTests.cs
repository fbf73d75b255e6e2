using Lumavale.Async;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale.Tests;

/// <summary>The game as it starts for a player, with all that is authored.</summary>
public class StartTests : GameTest
{
    /// <summary>Signs in at a server that refuses as often as it is told to.</summary>
    sealed class Login : IServiceAsync
    {
        public static int Refusals;

        public Task InitEssentials() => AsyncCall.TryAllowRetry(
            () => Refusals-- > 0 ? Task.FromException(new IOException("InternalServerError")) : Task.CompletedTask, null, null, AsyncCall.LoadingScreenType.LoadingScreen);

        public Task InitFinal() => Task.CompletedTask;
    }

    public StartTests()
    {
        Assert.True(ContentFolders.Open());
        Assets.Load<GameSettings>("framework/settings").ServiceTypes.Insert(0, nameof(Login));
    }

    static bool IsOpen(PanelID id) => Service.TryGet<UIPanelService>()?.ActivePanels.Contains(id) == true;

    [Fact]
    public void A_player_whose_login_fails_is_asked_while_the_game_starts_and_then_plays()
    {
        Login.Refusals = 2;
        GameStart.Open();
        StepUntil(Wait.Until(() => IsOpen(UIPanelIds.Error)).AsTask(), 200);
        Step(60);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal(2, TakeErrors().Length);

        var popup = Service.Get<UIPanelService>().GetPanel(UIPanelIds.Error);
        popup.Object.GetAllBelow<UIButton>().Single(button => button.Object.IsActive).OnClick.Invoke();
        Step(120);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.False(GameFSM.FSM.IsInState("Loading"));
        Assert.False(IsOpen(UIPanelIds.Error) || IsOpen(UIPanelIds.Loading));
    }
}
