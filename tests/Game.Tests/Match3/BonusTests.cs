using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>What a won level gives for the moves that are left.</summary>
public sealed class BonusTests : StartedGameTest
{
    readonly BoardController controller;

    public BonusTests()
    {
        controller = Match3.BoardController!;
        Complete();
    }

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    int PowerUps => controller.BoardState.AllTiles.OfType<Bomb_Tile>().Count();

    [Theory]
    [InlineData(7, "7 4 1 0")] // each power-up takes up to three moves
    [InlineData(0, "0")]
    public void Moves_turn_into_power_ups_that_all_go_off(int left, string countdown)
    {
        controller.SetRemainingTurns(left);
        int landed = 0;
        var seen = new List<int> { left };
        var bonus = Match3.RunEndOfRoundBonusSequence();
        EventManager.Listen<EORTileSpawnedEvent>(() => landed++);
        StepUntil(Watch());
        Assert.Equal((countdown, countdown.Split(' ').Length - 1, 0), (string.Join(' ', seen), landed, PowerUps));

        async Task Watch()
        {
            for (; !bonus.IsCompleted; await Wait.NextFrame())
                if (controller.TurnsRemaining != seen[^1]) seen.Add(controller.TurnsRemaining);
        }
    }

    [Fact]
    public void A_skip_places_the_rest_at_once_and_sets_off_nothing()
    {
        controller.SetRemainingTurns(15);
        var bonus = Match3.RunEndOfRoundBonusSequence();
        Step(10);
        Match3.SkipEOR();
        StepUntil(bonus, mostFrames: 5);
        Step(10);
        Assert.Equal((0, 5), (controller.TurnsRemaining, PowerUps));
    }

    [Fact]
    public void A_ray_that_cannot_move_lands()
    {
        Match3.ViewLibrary.AnimationSettings.EORRaySpeed = 0;
        controller.SetRemainingTurns(3);
        StepUntil(Match3.RunEndOfRoundBonusSequence());
        Assert.Equal(0, controller.TurnsRemaining);
    }

    [Fact]
    public void The_bonus_ends_with_its_level()
    {
        for (int frames = 0; frames < 200; frames += 23)
        {
            Complete();
            Match3.BoardController!.SetRemainingTurns(15);
            var bonus = Match3.RunEndOfRoundBonusSequence();
            Step(frames);
            var level = StepUntil(Match3.EndLevel());
            StepUntil(bonus, mostFrames: 5);
            Service.Get<Match3LevelService>().CurrentLevel = level;
            Match3.PlayLevel();
            Step(30);
        }
    }

    static void Complete()
    {
        Match3.LevelCompleted = true;
        Match3.BoardUI!.ToggleGameComplete();
    }
}
