using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Utilities;

namespace Lumavale.Tests;

/// <summary>Every power-up and every pair of them, as the key moments play them.</summary>
public class KeyMomentTests : GameTest
{
    /// <summary>In frames: whatever is still to be seen then has been forgotten.</summary>
    const int LongestFade = 200;

    [Fact]
    public void Each_ends_soon_and_leaves_nothing_behind()
    {
        ContentFolders.Open();
        GameStart.Open();
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/moments/match");
        StepUntil(Wait.Until(() => Service.TryGet<GameSpecificMatch3Service>() is { BoardUI: { } ui, BoardSlideInTaskSource: null } && ui.MoveInputAllowed()).AsTask());

        var match3 = Service.Get<GameSpecificMatch3Service>();
        var boosters = Service.Get<Match3BoosterService>();
        var effects = Service.Get<Match3EffectsService>().Object.Find("Effects Container")!;
        bool isBonusOver = false;
        EventManager.Listen<EOREndedEvent>(() => isBonusOver = true);
        foreach (var moment in Assets.LoadAll<KeyMoment>("moments"))
        {
            StepUntil(match3.EndLevel());
            Service.Get<Match3LevelService>().CurrentLevel = moment.Level;
            match3.PlayLevel();
            Step(30);
            isBonusOver = false;
            moment.Make();
            Step(3);
            var board = match3.BoardController!.BoardState;
            double turn = Time.Now;
            StepUntil(Wait.Until(() => !boosters.BoosterIsActive && board.AtRest
                && match3.BoardUI!.AllViewsFinishedAnimating() && board.MarkedHomingPositions.Count == 0
                && ((!match3.BoardUI.HasPendingTap && match3.BoardUI.MoveInputAllowed()) || isBonusOver)).AsTask());
            Assert.True(Time.Now - turn < 12, $"{moment.Key} took {Time.Now - turn} s");
            Step(LongestFade);
            var left = effects.Children.Where(effect => effect.IsActive && effect.Get<ReusedBurstParticle>() == null).Select(effect => effect.Name);
            Assert.True(!left.Any(), $"{moment.Key} leaves {string.Join(", ", left)}");
        }
    }
}
