/*
 * Drives DynamicDifficultyService through a level of 20 turns without playing any tiles. The
 * constructor starts the services, sets two checkpoints and opens an authored level, which
 * PlayerAtLevel20 then offers to the service. StartLevel fires the event of a created board, and
 * MoveUpTo counts moves and reports them one by one. A test therefore sets the player's record,
 * the streak or the step first, then starts the level, and reads the modifier, the weights or the
 * record afterwards.
 */
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3.View;

namespace Lumavale.Match3;

public sealed class DynamicDifficultyTests : LevelTest
{
    readonly DynamicDifficultyService difficulty;
    readonly PlayerAtLevel20 player;
    readonly PlayedBoard played;

    public DynamicDifficultyTests()
    {
        StepUntil(new ServiceProvider(new GameSettings
        {
            ServiceTypes = [nameof(PlayerAtLevel20), nameof(DynamicDifficultyService)],
            ServiceTemplates = [Assets.Load<SceneObject>("match3/difficulty")],
        }).InitServicesAsync());
        difficulty = Service.Get<DynamicDifficultyService>();
        player = Service.Get<PlayerAtLevel20>();
        // Of 20 turns the first checkpoint falls on move 5, where 40 of the 100 reds are expected,
        // and the second on move 10.
        difficulty.Checkpoints = [new() { TurnPercentage = 0.25f, ExpectedGoalCompletion = 0.4f }, new() { TurnPercentage = 0.5f, ExpectedGoalCompletion = 0.5f }];

        // The text begins with attributes and has no opening tag of its own, so Author has to
        // supply the start of the element.
        var level = Author("""
            TurnCount="20" ExpectedAttempts="1" AvailableColourTiles="Red, Green, Blue, Yellow, Pink">
              <Goals><CollectColourTiles_Goal Targets="Red 100"/></Goals>
              <Board>
                . . . .
                . . . .
                . . . .
              </Board>
            """);
        played = new(level);
        player.BoardController = played.Controller;
        player.BoardUI = played.UI;
    }

    /// <summary>
    /// At move 5, 30 reds are 10 short of the expected 40 and count as lagging, while 36 are near
    /// enough. The level expects one attempt, so a streak of 2 brings help and a streak of 1 is
    /// noted as potential.
    /// </summary>
    [Theory]
    [InlineData(30, 2, "Decrease", "Decrease", -1)]
    [InlineData(36, 2, "None", "None", 0)]      // close enough
    [InlineData(30, 1, "None", "Decrease", 0)]  // behind, but the level may take one attempt
    public void Who_lags_behind_gets_help_after_enough_attempts(int collected, int attempts, string applied, string potential, int modifier)
    {
        difficulty.LoseStreakOverride = attempts;
        StartLevel();
        played.Controller.Goals[0].GetTargets()[0].CurrentCount = collected;
        MoveUpTo(4);
        Assert.Empty(difficulty.LevelCheckpointInfo);
        MoveUpTo(5);
        var info = difficulty.LevelCheckpointInfo.Single();
        Assert.Equal((applied, potential, 1, 15), (info.DifficultyMod, info.PotentialDifficultyMod, info.CheckpointID, info.RemainingTurns));
        Assert.Equal(modifier, difficulty.AppliedModifier);
        Assert.Contains($"\"CheckpointID\":1,\"CellsGem\":1,\"DifficultyMod\":\"{applied}\"", difficulty.DumpCheckpointInfo());

        // Help given at move 5 lasts for moves 6 to 8 and is gone at move 9. That is before the
        // second checkpoint, so it is this setting that ends it.
        difficulty.globalSettings.EasyModeMoves = 3;
        MoveUpTo(8);
        Assert.Equal(modifier, difficulty.AppliedModifier);
        MoveUpTo(9);
        Assert.Equal(0, difficulty.AppliedModifier);
    }

    /// <summary>
    /// The weights are changed in place and their sum stays 5: 2 * 1.3 + 3 * 0.8, or 3 * 1.2 + 2 *
    /// 0.7.
    /// </summary>
    [Theory]
    [InlineData(false, "1.3 1.3 0.8 0.8 0.8")]
    [InlineData(true, "1.2 1.2 1.2 0.7 0.7")]
    public void An_eased_level_moves_weight_to_common_colours(bool secondForm, string weights)
    {
        difficulty.OverriddenModifier = -1;
        difficulty.globalSettings.UseV2Decrease = secondForm;
        AvailableColour[] colours = [.. Enumerable.Range(0, 5).Select(colour => new AvailableColour((TileColour)colour, 1))];
        Assert.True(difficulty.OnHardDifficultyGetColours((0, 0), colours));
        Assert.Equal(weights, string.Join(' ', colours.Select(colour => colour.AmountAvailable.ToString("0.0"))));
        // Two colours are too few to move weight between, and false tells the caller so.
        Assert.False(difficulty.OnHardDifficultyGetColours((0, 0), colours[..2]));
    }

    [Fact]
    public void A_harder_level_does_not_repeat_a_colour_at_once()
    {
        player.SecondaryCoreData.LevelDifficultyIncreaseStep = 5; // more than there are: the last one counts
        // A chance of 1 takes luck out of the test.
        difficulty.globalSettings.DifficultyIncreaseSteps = [new(), new() { DifficultyIncreaseSpawnerChance = 1 }];
        StartLevel();
        // The modifier keeps the recorded 5, although the settings of the last step are the ones
        // in use.
        Assert.Equal(5, difficulty.AppliedModifier);
        difficulty.OnSpawned((1, 0), TileColour.Blue);

        // The order of these checks matters, because asking has an effect: the first answer for
        // (1, 0) uses up its block on blue, so the same question then gets the full weights.
        Assert.Equal([1, 0], Weights((1, 0))); // itself
        Assert.Equal([1, 1], Weights((1, 0))); // once
        Assert.Equal([1, 0], Weights((2, 0))); // its neighbour
        // The block on (0, 0) has not been asked about and must run out by time alone.
        Step(20);
        Assert.Equal([1, 1], Weights((0, 0))); // its other neighbour, blocked only for a moment
        Assert.Equal(1, difficulty.LastDifficultyChance);

        float[] Weights(BoardPosition position)
        {
            AvailableColour[] colours = [new(TileColour.Red, 1), new(TileColour.Blue, 1)];
            Assert.True(difficulty.OnHardDifficultyGetColours(position, colours));
            return [.. colours.Select(colour => colour.AmountAvailable)];
        }
    }

    /// <summary>
    /// The result is the step to store. Null means no change and must be told apart from 0, which
    /// is a step of its own.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 2)]
    [InlineData(1, 1, 0)]    // too few wins in a row lead back
    [InlineData(0, 1, null)] // stays: there is no step below
    [InlineData(3, 9, null)] // stays: there is none above
    public void Winning_on_leads_to_the_next_step(int step, int streak, int? next)
    {
        player.SecondaryCoreData.LevelDifficultyIncreaseStep = step;
        StartLevel();
        Assert.Equal(next, difficulty.GetStepAfterWin(streak));
    }

    [Fact]
    public void Who_comes_back_after_a_loss_finds_an_easier_start()
    {
        var record = player.SecondaryCoreData;
        record.LevelDifficultyIncreaseStep = 2;
        StartLevel();
        // The first move already books the match as lost and lowers the step from 2 to 1, so a
        // level that is left halfway stands as a loss.
        difficulty.OnFirstMove();
        Assert.Equal((true, 1), (record.LastMatchWasLoss, record.LevelDifficultyIncreaseStep));

        // Just the server's clock is moved, so the length of the absence is measured by it and not
        // by the device.
        player.ServerTimeUTCNow += TimeSpan.FromDays(1);
        StartLevel();
        Assert.Equal((0, 0), (record.LevelDifficultyIncreaseStep, record.DifficultyEasementBypassCount));
        difficulty.OnFirstMove();
        Assert.Equal(1, record.DifficultyEasementBypassCount); // the number of coming levels with free help

        difficulty.globalSettings.UseV2Decrease = true;
        player.ServerTimeUTCNow += TimeSpan.FromDays(8);
        StartLevel();
        // After the longer absence the start also gives extra moves: the level's 20 and 5 more.
        Assert.Equal((3, 25), (record.DifficultyEasementBypassCount, played.Controller.TurnsRemaining));
    }

    public override void Dispose()
    {
        played.Dispose();
        base.Dispose();
    }

    void StartLevel() => EventManager.Fire(this, new Match3BoardCreated());

    /// <summary>
    /// Reports each move singly, so that no checkpoint is jumped over. The board does not change,
    /// and goal counts stay as the test has set them. A number already reached does nothing.
    /// </summary>
    void MoveUpTo(int turnsMade)
    {
        while (played.Controller.TurnsMade < turnsMade)
        {
            played.Controller.TurnsMade++;
            difficulty.OnMoveMade();
        }
    }

    /// <summary>
    /// Gives the service the player, the controller and the server time it asks for. The events
    /// drop their subscribers and are not raised, and ViewLibrary throws, so a test that comes to
    /// need it fails at once.
    /// </summary>
    sealed class PlayerAtLevel20 : ServerOnPaper, IGameMatch3Service
    {
        public event Func<bool>? OnBeforeFirstMoveSave { add { } remove { } }
        public event Action? OnContinue { add { } remove { } }
        public PlayerAtLevel20() => Preferences.Set("", """{ "currentMatch3Level": 20 }"""); // the record's key is empty

        public BoardController? BoardController { get; set; }
        public BoardUI? BoardUI { get; set; }
        public BaseMatch3API Match3Api { get; } = new OfflineMatch3API();
        public CoreMatch3Settings settings => CoreMatch3Settings.Instance;
        public bool FirstMoveMade => false;
        public int PreviousWinStreak => 0;
        public bool AllowMovesWhileCascading => false;
        public bool AutoWin => false;
        public ViewLibrary ViewLibrary => throw new NotSupportedException();
        public bool IsBoosterUnlocked(string boosterType) => true;
        public int GetBoosterUnlockedLevel(string boosterType) => 1;
    }
}
