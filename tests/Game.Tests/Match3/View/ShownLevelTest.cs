using Lumavale.LevelFlow;

namespace Lumavale.Match3.View;

/// <summary>Levels as the player has them: in the started game, with effects and the goal bar.</summary>
public abstract class ShownLevelTest : StartedGameTest
{
    int levels;

    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    protected static Match3EffectsService Effects => Service.Get<Match3EffectsService>();

    protected static BoardState Board => Match3.BoardController!.BoardState;

    protected static BoardUI UI => Match3.BoardUI!;

    /// <summary>Starts a level that is authored here; <paramref name="text"/> is what stands in its element, attributes first.</summary>
    protected void Play(string text)
    {
        string level = $"level-{++levels}";
        string folder = Path.Combine(DataFolder.Path, level);
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, level + ".xml"), $"<Match3Level {text}</Match3Level>");
        Assets.Mount(folder);
        Play(Assets.Load<Match3Level>(level));
    }

    /// <summary>Starts the level and goes on until it waits for the first move.</summary>
    protected void Play(Match3Level level)
    {
        StepUntil(Match3.EndLevel());
        Service.Get<Match3LevelService>().CurrentLevel = level;
        Match3.PlayLevel();
        Step(10);
        StepUntil(Wait.Until(() => Match3.BoardSlideInTaskSource == null && UI.MoveInputAllowed()).AsTask());
    }

    /// <summary>The effect has particles or, if it is made of pictures, shows one.</summary>
    protected static bool IsSeen(SceneObject effect) =>
        effect.Exists() && effect.IsActive
        && (effect.GetAllBelow<ParticleSystem>().Any(system => system.Count > 0) || effect.GetAllBelow<Sprite>().Any(sprite => sprite.IsOn));

    /// <summary>Goes on until nothing has moved or flown for a second, and compares the goal bar with the goals.</summary>
    protected static void Settle()
    {
        for (int frame = 0, calm = 0; calm < 60; frame++)
        {
            if (frame == 3000) Assert.Fail($"{Match3.BoardController!.Level.Key} does not come to rest: {Board.DescribeMotion()}");
            Step();
            calm = Board.AtRest && UI.AllViewsFinishedAnimating() && !Effects.GoalFlyoutActive ? calm + 1 : 0;
        }
        foreach (var target in Match3.BoardController!.Goals.Where(goal => goal.Enabled).SelectMany(goal => goal.GetTargets()))
        {
            int counted = Math.Min(target.CurrentCount, target.TargetCount);
            int shown = UI.GoalUI!.GetDisplayedCount(target);
            Assert.True(counted == shown, $"{Match3.BoardController.Level.Key}: the goal bar shows {shown} as collected, the goal has counted {counted}");
        }
    }
}
