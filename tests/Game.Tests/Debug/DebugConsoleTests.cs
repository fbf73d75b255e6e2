using Lumavale.Outside.Embedded;
using Lumavale.Services;

namespace Lumavale.Debugging;

public class DebugConsoleTests : DebugConsoleTest
{
    [Fact]
    public void It_opens_for_a_developer_and_for_nobody_else()
    {
        Start(level: 6);
        StepUntilIdle();
        Hit(Key.F1);
        DebugConsole.Show();
        Assert.False(Panels.PanelIsLoaded(PNL_DebugConsole.Id));

        Stop();
        StartAsDeveloper(level: 6);
        Hit(Key.F1);
        Assert.True(DebugConsole.IsVisible);
        Close();

        ChangePlayer("Ada"); // the first account gets the developer, the next one a new player
        ChangePlayer("Bea");
        TakeErrors();
        Hit(Key.F1);
        Assert.False(DebugConsole.IsVisible);
    }

    [Fact]
    public void It_can_be_searched_stepped_and_left_while_game_time_stands_still()
    {
        StartAsDeveloper();
        Use("TimeScale", "-3");
        Close();
        Assert.Equal((0, true), (Time.Scale, Console.IsPanelClosed));

        var row = Find("TimeScale");
        Touch(row.Stepper.Find("More")!);
        Touch(row.Stepper.Find("More")!);
        Write(row.Field, "4");
        Hit(Key.Escape);
        Write(row.Field, "NaN");
        Hit(Key.Enter);
        Assert.Equal((.5f, "0.5", true), (Time.Scale, row.Field.Text, DebugConsole.IsVisible));

        Write(Console.Search, "LIVES remove");
        Assert.Equal(["RemoveInfiniteLives"], Console.ShownRows.Select(each => each.Option.Name));
        Touch(PNL_DebugConsole.Id, "Currency");
        Assert.Equal(["Stars", "Coins"], Console.ShownRows.Select(each => each.Option.Name));
        PressBackKey();
        Assert.True(Console.IsPanelClosed);
    }

    [Fact]
    public void Edits_wait_for_the_closing_and_neither_an_answer_nor_each_other_undoes_them()
    {
        StartAsDeveloper(level: 40);
        Use("CurrentMatch3Level", "9");
        Use("CurrentMatch3Level", "7");
        Use("UnlockAllBoosters");
        Use("CompletedWeddings", "1");
        Use("AverageLevelsCompletedPerDay", "2,5");
        Assert.Equal((7, 40), (Player.CurrentMatch3Level, Stored(player => player.Core.Level)));
        Close();
        Assert.Equal((7, 1, 2.5f), Stored(player => (player.Core.Level, player.Core.WeddingId, player.Core.LevelsPerDay)));
        Assert.DoesNotContain(false, Player.CoreData.boostersUnlocked);
    }

    [Fact]
    public void A_save_that_the_backend_refuses_is_told_and_leaves_no_blocker()
    {
        StartAsDeveloper();
        Prepare(player => player.SetStatistic(PlayerState.DeveloperStatistic, 0));
        Use("Coins", "99999");
        Close();
        Step(60);
        Assert.Contains(TakeErrors(), error => error.Contains("Only developers"));
        Assert.Equal((1000, false), (Player.Currency.Coins, IsOpen(UIPanelIds.PurchaseBlocker)));
    }

    [Fact]
    public void The_testers_fetch_buy_and_report()
    {
        StartAsDeveloper();
        Service.Get<LaunchAllExternalToolsService>().Launcher.MaxConfig.SdkKey = "0123456789abcdef";
        var panel = Panels.Show((PanelID)"DebugTesters").Object;
        Step(45);
        Assert.EndsWith("\n…cdef", TextOf("Mediation"));

        Press("Fetch");
        Assert.Equal("Task Result RanToCompletion\nRemoteValue: a", TextOf("Remote"));
        Press("Throw");
        Assert.Contains("Test exception!", Assert.Single(TakeErrors()));

        Press("Buy");
        ((PNL_AppStoreSheet)StepUntilOpen(PNL_AppStoreSheet.Id)).UI_Buy();
        Step(120);
        Press("Buy");
        StepUntilOpen(PNL_AppStoreSheet.Id).UI_ClosePopup_Cancel();
        Step(120);
        TakeErrors();
        Assert.Equal("\n<color=green>Success!</color>\n<color=red>Failure!</color>", TextOf("Purchases"));

        string TextOf(string name) => panel.FindDeep(name)!.Get<TextLabel>()!.Text;

        void Press(string name)
        {
            Touch(panel.FindDeep(name)!);
            Step(30);
        }
    }

    [Fact]
    public void Stepped_particles_move_by_frames_not_by_time()
    {
        var effect = new SceneObject("Effect");
        var particles = effect.Add<ParticleSystem>();
        effect.Add<pfx_FPS>().fps = 100;
        Step(10, seconds: .05f);
        Assert.Equal(.1f, particles.Clock, .001f);
    }
}
