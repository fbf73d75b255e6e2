using Lumavale.LevelFlow;

namespace Lumavale.Match3.View;

public sealed class CombinationTests : StartedGameTest
{
    [Theory]
    [InlineData("combo-bomb-rocket", 3, 3, 4, 3)]
    [InlineData("combo-bomb-rocket", 4, 3, 3, 3)]
    [InlineData("combo-plane-bomb", 3, 3, 4, 3)]
    [InlineData("combo-plane-plane", 3, 3, 3, 4)]
    [InlineData("combo-plane-plane", 3, 4, 3, 3)]
    public void Two_power_ups_set_out_from_where_the_player_sees_them(string level, int fromX, int fromY, int toX, int toY)
    {
        var match3 = Service.Get<GameSpecificMatch3Service>();
        StepUntil(match3.EndLevel());
        Service.Get<Match3LevelService>().CurrentLevel = Assets.Load<Match3Level>("levels/moments/" + level);
        match3.PlayLevel();
        Step(60);
        match3.BoardUI!.SetPendingSwap(match3.BoardController!.BoardState.Tiles[fromX, fromY]!, (toX, toY));
        BoosterCombineEffect? combination = null;
        for (int i = 0; i < 20 && combination == null; i++)
        {
            Step();
            combination = Scenes.First<BoosterCombineEffect>();
        }
        var seen = new[] { combination!.BoosterASpriteRenderer, combination.BoosterBSpriteRenderer }
            .Select(sprite => (BoardUI.LocalPositionToBoard(sprite.Object.Position), sprite.Tint.A));
        Assert.Equal([((fromX, fromY), 1f), ((toX, toY), 1f)], seen.OrderBy(power => power.Item1 == (toX, toY)));
    }
}
