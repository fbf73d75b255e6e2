/*
 * Replays levels with one animation failing at a time and checks that the board still comes to
 * rest with nothing left locked. The theory calls Play once without a failure to collect the
 * animation names, then once for each name. Play builds a fresh view and controller, and either
 * sets off the given power-ups or, if there are none, wears the level down with moves and hits.
 * Both ways lead through Settle, which ticks until rest and then checks counters, hidden targets
 * and tile flags, so a leak shows at the first rest after it.
 */
namespace Lumavale.Match3;

/// <summary>
/// Whatever a kind holds while it waits for its view, it lets go when that fails. Each board is worn down once to learn its animations, and then
/// again for each of them, with that one ending in an error.
/// </summary>
public sealed class FailingViewTests : LevelTest
{
    /// <summary>
    /// Board counters that must be back at zero at each rest. One that stays up means that
    /// something was begun and not ended.
    /// </summary>
    static readonly string[] counters =
    [
        Bomb_TileArchetype.DiscoBallBombActiveFlag, CookieBasket_TileArchetype.CookieFluxCounter,
        MixingPot_TileArchetype.BoardPendingMixingTileCounter, PicnicBasket_TileArchetype.BoardPendingTileCounter,
    ];

    /// <param name="waitedFor">An animation across which the kind holds something: the play must come to it.</param>
    /// <param name="powerUps">One that is tapped or two that are swapped, in the middle of the board.</param>
    [Theory]
    [InlineData("samples/assist", Assist_TileArchetype.AssistTileTarget)]
    [InlineData("samples/birdhouse", Birdhouse_TileArchetype.AnimBirdhouseTileReplace)]
    [InlineData("samples/bush", Bush_TileArchetype.SpawnPetalsEvent)]
    [InlineData("samples/butterfly", BoardAnimations.TileShiftPosition)]
    [InlineData("samples/cookie-basket", BoardAnimations.TileCollected)]
    [InlineData("samples/crystal", BoardAnimations.TileShiftPosition)]
    [InlineData("samples/curtain", Curtain_CellArchetype.CurtainDestroyAnimEvent)]
    [InlineData("samples/donut-shelf", BoardAnimations.TileCollected)]
    [InlineData("samples/firework-box", BoardAnimations.TileCollected)]
    [InlineData("samples/honeycomb", BoardAnimations.TileShiftPosition)]
    [InlineData("samples/mixing-pot", MixingPot_TileArchetype.AnimMixingPotTileReplace)]
    [InlineData("samples/picnic-basket", PicnicBasket_TileArchetype.AnimPicnicBasketTileReplace)]
    [InlineData("samples/ribbon", BoardAnimations.TileCollected)]
    [InlineData("samples/turn-bomb", TurnBomb_TileArchetype.ExplodeAnimEvent)]
    [InlineData("samples/wildcard", Wildcard_TileArchetype.WildcardMatchedAnimEvent)]
    [InlineData("main/031", BoardAnimations.CellDestroyed)]
    [InlineData("main/081", SodaBottle_TileArchetype.ANIM_EVENT_DESTROY_BUILD_UP)]
    [InlineData("samples/petals", PowerUpAnimations.HomingBomb, BombType.Homing)]
    [InlineData("samples/petals", PowerUpAnimations.BombExplode, BombType.Large)]
    [InlineData("samples/petals", PowerUpAnimations.HorizontalRocket, BombType.HorizontalRow)]
    [InlineData("samples/petals", PowerUpAnimations.VerticalRocket, BombType.VerticalRow)]
    [InlineData("samples/petals", PowerUpAnimations.DiscoBallBombExplode, BombType.DiscoBall)]
    [InlineData("samples/petals", PowerUpAnimations.HomingBombNewFlyout, BombType.Homing, BombType.Homing)]
    [InlineData("samples/petals", PowerUpAnimations.CombineHomingInitial, BombType.Homing, BombType.VerticalRow)]
    [InlineData("samples/petals", PowerUpAnimations.BombExplodeParticlesOnly, BombType.Homing, BombType.Large)]
    [InlineData("samples/petals", PowerUpAnimations.QuadRocket, BombType.HorizontalRow, BombType.VerticalRow)]
    [InlineData("samples/petals", PowerUpAnimations.TripleRowQuadRocket, BombType.Large, BombType.VerticalRow)]
    [InlineData("samples/petals", PowerUpAnimations.LargeBombComboExplode, BombType.Large, BombType.Large)]
    [InlineData("samples/petals", PowerUpAnimations.DiscoBallCreateBomb, BombType.DiscoBall, BombType.Large)]
    [InlineData("samples/petals", PowerUpAnimations.DiscoBallDoubleBombExplode, BombType.DiscoBall, BombType.DiscoBall)]
    public void The_board_comes_to_rest_with_nothing_held(string level, string waitedFor, params BombType[] powerUps)
    {
        // The seeds in Play are fixed, so this run and the failing ones start from the same board
        // and the same random streams.
        var animations = Play(level, powerUps, failing: null);
        Assert.Contains(waitedFor, animations);
        Assert.All(animations, failing =>
        {
            Play(level, powerUps, failing);
            string[] errors = TakeErrors();
            // Just the animation named by the test case has to produce an error. For the others an
            // empty list will do, but whatever errors there are must be the view's own failure and
            // not a consequence of it.
            if (failing == waitedFor) Assert.NotEmpty(errors);
            Assert.All(errors, error => Assert.Contains(SlowBoardView.Failure, error));
        });
    }

    /// <summary>Returns the animations that the board has asked for.</summary>
    SortedSet<string> Play(string level, BombType[] powerUps, string? failing)
    {
        var view = new SlowBoardView(RandomStream.FromSeed(1)) { Failing = failing };
        var controller = new BoardController(Assets.Load<Match3Level>("levels/" + level), view, 1);
        var board = controller.BoardState;
        Settle();
        if (powerUps.Length > 0) SetOff();
        else WearDown();
        return view.Asked;

        void SetOff()
        {
            // Two power-ups lie side by side from the middle: on a board 9 wide and 9 high, at (4,
            // 4) and (5, 4). ToArray matters because the lazy query would make new bombs on each
            // use, and the ones exploded below would not be those placed on the board.
            var placed = powerUps.Select((type, index) => new Bomb_Tile(type, TestBoard.PowerUpKind, (board.Tiles.Width / 2 + index, board.Tiles.Height / 2), 1)).ToArray();
            foreach (var powerUp in placed) board.PlaceTile(powerUp);
            // With a single power-up the second argument is null, which makes it a plain explosion
            // and not a combination.
            TestBoard.PowerUpKind.Explode(placed[0], placed.ElementAtOrDefault(1), board, direct: true);
            Settle();
        }

        void WearDown()
        {
            // The list is copied before the first swap because moves change the board. A swap can
            // also take a wildcard further down the list, hence the check of Removed before its
            // position is used.
            foreach (var wildcard in board.AllTiles.Where(tile => tile.TileArchetype is Wildcard_TileArchetype).ToArray())
                if (!wildcard.Removed) Move(new(AIMove.MoveType.SwapTiles, wildcard.Position, wildcard.Position + (1, 0)));
            // Plays up to three moves, the first one found each time. The list pattern doesn't
            // match an empty list, so a board without moves goes straight on to the hits.
            for (int move = 0; move < 3; move++)
                if (Match3AI.FindAllPossibleMoves(controller) is [var first, ..]) Move(first);
            // Curtains open and soda bottles burst by these counters.
            foreach (var colour in TileColourUtils.AllColours) board.AddCounter(ColourCounters.Destroyed(colour), 99);
            // Six rounds of strength 1 wear obstacles down step by step, with a rest and all its
            // checks after each round. Plain coloured pieces are spared. Both lists are copied,
            // since damage can remove tiles and cells while the loops run.
            for (int round = 0; round < 6; round++)
            {
                foreach (var tile in board.AllTiles.Where(tile => tile is not StandardColour_Tile).ToArray()) board.Damage(tile.Position, 1);
                foreach (var cover in board.AllCells.OfType<Lock_Cell>().ToArray()) cover.Damage(1, board);
                Settle();
            }
        }

        // A butterfly hesitates for a second, while the board rests.
        void Move(AIMove move)
        {
            // No ticks are run in here. Settle does the ticking, as it also steps the view and
            // makes the checks.
            Match3AI.PerformAIMove(controller, move, updateTicks: 0);
            Settle(leastTicks: 90);
        }

        // Runs for at least the given number of ticks, even if the board rests from the start, and
        // then on until it does rest. The limit of 2000 ticks turns a board that hangs into a
        // failure that describes what still moves.
        void Settle(int leastTicks = 1)
        {
            for (int tick = 0; tick < leastTicks || !board.AtRest; tick++)
            {
                if (tick == 2000) Assert.Fail($"No rest: {board.DescribeMotion()}");
                controller.UpdateBoard();
                view.Step(board);
                Step();
            }
            Assert.DoesNotContain(counters, counter => board.GetCounter(counter) != 0);
            // A bush hides 16 petals until it bursts. If any stayed hidden after that, the level couldn't be won.
            int bushes = board.AllTiles.OfType<Bush_Tile>().Distinct().Count();
            Assert.Equal(bushes * 16, board.Goals.SelectMany(goal => goal.GetTargets()).Sum(target => target.HiddenTargetCount));
            // A tile may still be held at rest if a cell that isn't destroyed holds it, such as a
            // lock. A held tile without such a cell was forgotten by whatever froze it.
            Assert.DoesNotContain(board.AllTiles, tile => IsHeld(tile) && !board.AllCells.Any(cell => cell.State != CellState.Destroyed && tile.IsHeldBy(cell)));
        }

        static bool IsHeld(Tile tile) => tile.Frozen || tile.Suspended || tile.Invincible || !tile.CanMatch;
    }
}
