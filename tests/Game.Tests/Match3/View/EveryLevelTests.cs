namespace Lumavale.Match3.View;

/// <summary>Every level of the game and every sample, played on the screen. A kind is part of this as soon as a level has it.</summary>
public sealed class EveryLevelTests : ShownLevelTest
{
    [Fact]
    public void The_goal_bar_shows_what_the_goals_have_counted_and_each_effect_is_seen()
    {
        List<(Match3PFXType Type, SceneObject Effect)> unseen = [];
        Effects.PFXSpawned += (type, effect) => unseen.Add((type, effect));
        using var watch = FrameLoop.Each(FramePoint.Update, () => unseen.RemoveAll(asked => IsSeen(asked.Effect)));

        Assert.All(Assets.LoadAll<Match3Level>("levels/main").Concat(Assets.LoadAll<Match3Level>("levels/samples")), level =>
        {
            unseen.Clear();
            Play(WithoutEnd(level));
            MakeMoves(2);
            HitEverything(4);
            Assert.Empty(unseen.Select(asked => asked.Type).Distinct());
            Assert.All(TakeErrors(), Assert.Fail);
        });
    }

    [Fact]
    public void Every_kind_is_worn_down_and_leaves_the_screen()
    {
        // These need a piece or a move, or never go at all.
        string[] lasting = ["kinds/petals/kind", "kinds/petal-carpet/kind", "kinds/fog/kind", "kinds/turn-case/kind"];
        HashSet<string> met = [];
        Assert.All(Assets.LoadAll<Match3Level>("levels/main").Where(level => level.Sections.Length < 2), level =>
        {
            if (Obstacles(new BoardController(level, new HiddenBoardView(), 1).BoardState).Count(met.Add) == 0) return;
            Play(WithoutEnd(level));
            Board.Spawning.SpawningEnabled = false;
            foreach (var colour in Enum.GetValues<TileColour>()) Board.AddCounter(ColourCounters.Destroyed(colour), 99);
            HitEverything(30);
            Assert.Empty(Obstacles(Board).Concat(KindsOf(UI.ActiveCells)).Except(lasting));
        });

        static IEnumerable<string> Obstacles(BoardState board) =>
            board.AllTiles.Where(tile => !tile.TileArchetype.HasTag(TileTag.UndestructableImmovable)).Select(tile => tile.TileArchetype.Key).Concat(KindsOf(board.AllCells));

        static IEnumerable<string> KindsOf(IEnumerable<Cell> cells) => cells.Where(cell => !cell.CellArchetype.HasTag(CellTag.Layout)).Select(cell => cell.CellArchetype.Key);
    }

    static Match3Level WithoutEnd(Match3Level level)
    {
        var endless = level.Clone();
        var wanted = level.Goals.OfType<CollectColourTiles_Goal>().SelectMany(goal => goal.Targets).Select(target => target.Colour);
        endless.Goals = [.. level.Goals, new CollectColourTiles_Goal { Targets = [new(TileColourUtils.AllColours.Except(wanted).Last(), 9999)] }];
        endless.TurnCount = 99;
        endless.FixedSeed = 1;
        return endless;
    }

    static void MakeMoves(int moves)
    {
        for (; moves > 0 && UI.MoveInputAllowed(); moves--)
        {
            if (new Match3AI(Match3.BoardController!, humanised: false).GetPossibleMove(AIMoveSearchType.LargestMatchOrBomb) is not { } move) return;
            if (move.Type == AIMove.MoveType.TapTile) UI.SetPendingTap(move.TileA);
            else UI.SetPendingSwap(Board.Tiles[move.TileA]!, move.TileB);
            Settle();
        }
    }

    static void HitEverything(int rounds)
    {
        StepUntil(Wait.Until(UI.MoveInputAllowed).AsTask()); // a shuffle may be under way, which finds no move among what the hits leave
        UI.OnAllowInputPredicate.Add(() => false); // what is left of the board need not have a move
        for (; rounds > 0; rounds--)
        {
            for (int slot = 0; slot < Board.Tiles.Slots.Length; slot++) Board.Damage(Board.Tiles.PositionOf(slot), 1);
            Step(20);
        }
        Settle();
    }
}
