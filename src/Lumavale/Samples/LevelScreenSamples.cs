using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Screens.Level;
using Lumavale.UI;

namespace Lumavale.Samples;

/// <summary>The screens of a level, most of them over a real board, and the popups of the lives.</summary>
static class LevelScreenSamples
{
    const string Main = "Match3/MainPanel", OutOfMoves = "Match3/OutOfMoves", Exit = "Match3/Exit", Obstacle = "Match3/ObstacleFTUEPopup";

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    [Sample(Main), Sample(OutOfMoves), Sample(Exit), Sample("Match3/Retry"), Sample("DynamicDifficultyDebug")]
    static Task Normal(UIPanel panel) => OnBoard(panel);

    [Sample(Main), Sample("Match3BackgroundOverlay")]
    static Task Hard(PNL_BaseMatch3Panel panel) => InStyle(panel, Match3LevelDifficulty.hard);

    [Sample(Main), Sample("Match3BackgroundOverlay"), Sample("Match3/Retry")]
    static Task VeryHard(PNL_BaseMatch3Panel panel) => InStyle(panel, Match3LevelDifficulty.superHard);

    [Sample("Match3/Background")]
    static Task Sections(UIPanel panel) => OnBoard(panel, "levels/samples/sections");

    [Sample("Match3/BoosterToolTip")]
    static async Task Glove(UIPanel panel)
    {
        await OnBoard(panel);
        Boosters.SetEnabledBooster("Glove");
    }

    [Sample(OutOfMoves)]
    static async Task OneMissing(UIPanel panel)
    {
        await OnBoard(panel);
        foreach (var (place, target) in Match3.BoardController!.Goals.SelectMany(goal => goal.GetTargets()).Index())
            target.CurrentCount = target.TargetCount - (place == 0 ? 1 : 0);
    }

    [Sample(Main)]
    static async Task Switches(PNL_Match3 panel)
    {
        await OnBoard(panel);
        panel.OnPopupShown(_ => panel.Switches.SetActive(true)); // Switches is the popup with the settings
    }

    [Sample(OutOfMoves), Sample(Exit)]
    static async Task StreakAtStake(PNL_BaseM3LoseProgressPanel panel)
    {
        await OnBoard(panel);
        Match3.PreviousWinStreak = 2;
        panel.OnPopupShown(_ =>
        {
            panel.ShowStyle(Match3LevelDifficulty.hard);
            panel.TryShowConfirmation();
        });
    }

    [Sample("Match3/IntroBoosters"), Sample("Match3/IntroFashionBoosters")]
    static async Task AllChosen(UIPanel panel)
    {
        await OnBoard(panel);
        foreach (string powerUp in BoosterTypes.AllPregamePowerupTypes) Boosters.ToggleLoadedBooster(powerUp, isUnlimited: true);
    }

    [Sample("Match3/BoosterPurchase")]
    static void Fireworks(PNL_BoosterPurchase panel) => panel.SetUpPanelForBooster("Fireworks");

    [Sample(Obstacle, "FireworkBox"), Sample(Obstacle, "Birdhouse")]
    static void Introduce(PNL_Match3ObstacleUnlocked panel, string id) => panel.SetUpPanel(
        Array.Find(Match3.Match3Settings.ObstacleUnlockSettings, kind => kind.ObstacleId == id)
            ?? throw new ArgumentException($"No obstacle in match3/settings has the ObstacleId \"{id}\""));

    [Sample("Match3/OutOfLives")]
    static void None(PNL_OutOfLives panel) => Spend(panel, lives: 5);

    [Sample("Match3/MoreLives")]
    static void Three(PNL_OutOfLives panel) => Spend(panel, lives: 2); // three are left

    [Sample("Match3/InfiniteLives")]
    static void HalfAnHour(PNL_OutOfLives panel) => panel.OnPopupShown(_ => panel.TimerLabel.SetDuration(TimeSpan.FromMinutes(30)));

    static void Spend(UIPanel panel, int lives)
    {
        var owned = Match3.Match3Api.PlayerData.Lives;
        for (int i = 0; i < lives; i++) owned.ConsumeLife();
        Afterwards(panel, owned.ResetLives);
    }

    static Task InStyle(PNL_BaseMatch3Panel panel, Match3LevelDifficulty difficulty)
    {
        panel.OnPopupShown(_ => panel.ShowStyle(difficulty));
        return OnBoard(panel);
    }

    static async Task OnBoard(UIPanel panel, string level = "levels/main/004")
    {
        var panels = UIPanel.UIPanelService;
        await Service.Get<EnvironmentService>().ShowCurrentWeddingEnvironment(showDecoration: false, hideOtherEnvironments: true);
        GameStart.OpenEmpty("Level");
        Service.Get<GameSpecificMatch3LevelService>().CurrentLevel = Assets.Load<Match3Level>(level);
        panels.Show(UIPanelIds.Match3BackgroundOverlay);
        Match3.PlayLevel();
        await Wait.Seconds(1);
        Afterwards(panel, () =>
        {
            Match3.PreviousWinStreak = 0;
            Match3.EndLevel().Forget();
            panels.Hide(UIPanelIds.Match3BackgroundOverlay);
            panels.Hide(UIPanelIds.Currency);
        });
    }

    static void Afterwards(UIPanel panel, Action tidy)
    {
        panel.OnPanelOff.Add(Once);

        void Once()
        {
            panel.OnPanelOff.Remove(Once);
            tidy();
        }
    }
}
