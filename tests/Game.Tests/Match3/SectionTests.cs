/*
 * Plays levels that are split into sections and checks which goals count in each, when a section
 * gives way to the next and what a copied board keeps of that. The levels are text that Author
 * turns into a level for a BoardController; the tests then destroy or damage by hand and call
 * single updates, since a section changes during an update. Goal numbers in the conditions begin
 * at 1, but controller.Goals begins at 0. Without its border, a section at x plays the columns x +
 * 1 to x + 10, so the one at 1 begins with column 2.
 */
namespace Lumavale.Match3;

/// <summary>A section has 11 columns and 13 rows. Its first column and its top row are border: the section at -9 plays the columns up to 1.</summary>
public class SectionTests : LevelTest
{
    // Three sections, one above the other; play begins at the top.
    static readonly string tallBoard = string.Join('\n', Enumerable.Repeat("r g b y r g b y r", 36));

    [Fact]
    public void A_goal_counts_only_in_its_section_and_ends_it()
    {
        // The third goal is named by no condition, so it belongs to no single section and stays
        // enabled throughout. The last section has no condition because nothing follows it.
        var level = Author($"""
            >
              <Goals>
                <CollectColourTiles_Goal Targets="Red 3"/><CollectColourTiles_Goal Targets="Red 2"/><CollectColourTiles_Goal Targets="Blue 1"/>
              </Goals>
              <Sections>
                <LevelSection Position="0 23"><ProgressionConditions><CompleteGoal_Condition GoalNumber="1"/></ProgressionConditions></LevelSection>
                <LevelSection Position="0 11"><ProgressionConditions><CompleteGoal_Condition GoalNumber="2"/></ProgressionConditions></LevelSection>
                <LevelSection Position="0 0"/>
              </Sections>
              <Board>{tallBoard}</Board>
            """);
        // All three sections stand at x 0, which makes column 0 their border. It is therefore
        // reported from its top row, 35, downwards, although pieces lie there.
        Assert.Contains("never in play: (0, 35), (0, 34)", Assert.Single(TakeErrors())); // a level's rows count from below
        var controller = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false);
        int ends = 0;
        controller.OnSectionComplete += () => ends++;
        Assert.Equal([true, false, true], controller.Goals.Select(goal => goal.Enabled));

        Destroy(3, 1);
        // Three red pieces complete the first goal. The second wants red too but was disabled
        // while they went, so it must still stand at 0.
        Assert.Equal((1, 0), (ends, controller.Goals[1].GetTargets()[0].CurrentCount));
        Assert.Equal([false, true, true], controller.Goals.Select(goal => goal.Enabled));
        // A copy goes on in that section, and its conditions speak of its own goals.
        var copy = controller.Clone();
        Assert.Equal([false, true, true], copy.Goals.Select(goal => goal.Enabled));
        // Moving only the copy on shows that the two boards do not share their active section; the
        // original still has to reach its last one through its own goal.
        copy.BoardState.SetNextSectionActive();
        Assert.Equal((true, false), (copy.BoardState.IsLastSection, controller.BoardState.IsLastSection));
        // The second section begins at level row 11 and plays up to row 22, which are the board's
        // rows 13 to 24 from the top. Rows 15 and 16 lie within it.
        Destroy(2, 15);
        Assert.Equal((2, true), (ends, controller.BoardState.IsLastSection));
        Assert.Equal([false, false, true], controller.Goals.Select(goal => goal.Enabled));

        // Destroys red pieces in the first column, where no match takes any. The board's rows count from the top.
        void Destroy(int count, int row)
        {
            // All positions are filled before the first piece goes, so that exactly count red
            // pieces are destroyed even where an earlier update has left a gap.
            for (int i = 0; i < count; i++) controller.BoardState.Tiles[0, row + i] ??= TestBoard.FactoryOf('r').CreateTile((0, row + i), controller.BoardState);
            for (int i = 0; i < count; i++) controller.BoardState.Tiles[0, row + i]!.DestroyTile(controller.BoardState);
            // The assertions after a call need both the count and the change of section, so the
            // board gets a few updates to carry them out.
            for (int tick = 0; tick < 3; tick++) controller.UpdateBoard();
        }
    }

    [Fact]
    public void A_goal_waits_only_for_what_its_own_section_hides()
    {
        var level = Author("""
            AvailableColourTiles="Red">
              <Goals><CollectCells_Goal Targets="kinds/ice-carpet/kind 0"/><CollectCells_Goal Targets="kinds/ice-carpet/kind 0"/></Goals>
              <Legend><Item Key="C" Value="kinds/ice-cube/cube"/></Legend>
              <Sections>
                <LevelSection Position="-9 0"><ProgressionConditions><CompleteGoal_Condition GoalNumber="1"/></ProgressionConditions></LevelSection>
                <LevelSection Position="1 0"><ProgressionConditions><CompleteGoal_Condition GoalNumber="2"/></ProgressionConditions></LevelSection>
              </Sections>
              <Board>C _ C</Board>
            """);
        var controller = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false);
        // The section at -9 plays up to column 1 and so holds only the first cube. A count of 18
        // would mean that the cube in column 2 was included.
        Assert.Equal(9, controller.Goals[0].GetTargets().Single().HiddenTargetCount); // a cube hides a carpet of 3 x 3 cells

        // What is on its way may still bring work for the first.
        controller.BoardState.AddToBoardFluxCounter(true);
        controller.UpdateBoard();
        Assert.False(controller.BoardState.IsLastSection);
        // Each call with true needs one with false. Nothing else changes between the two updates,
        // so it is the counter alone that held the section back.
        controller.BoardState.AddToBoardFluxCounter(false);
        controller.UpdateBoard();
        Assert.True(controller.BoardState.IsLastSection);
        Assert.Equal(9, controller.Goals[1].GetTargets().Single().HiddenTargetCount);
    }

    /// <summary>The petal ends the section while the box beside it is still seen breaking.</summary>
    [Fact]
    public void What_one_section_clears_counts_for_no_goal_of_the_next()
    {
        var level = Author("""
            AvailableColourTiles="Red">
              <Goals>
                <CollectCells_Goal Targets="kinds/petals/kind 1"/><CollectTiles_Goal Targets="kinds/box/kind 1"/><CollectTiles_Goal Targets="kinds/box/kind 2"/>
              </Goals>
              <Legend><Item Key="A" Value="kinds/petals/layers-1"/><Item Key="B" Value="kinds/box/box-1"/></Legend>
              <Sections>
                <LevelSection Position="-8 0"><ProgressionConditions><CompleteGoal_Condition GoalNumber="1"/></ProgressionConditions></LevelSection>
                <LevelSection Position="1 0"><ProgressionConditions><CompleteGoal_Condition GoalNumber="2"/></ProgressionConditions></LevelSection>
              </Sections>
              <Board>B A B</Board>
            """);
        // Nobody calls Step on this view, so an animation that the board waits for does not end
        // during the test. That keeps the box in the middle of breaking when the section changes.
        var controller = new BoardController(level, new SlowBoardView(RandomStream.FromSeed(1)), 1);
        foreach (int x in new[] { 0, 1 }) controller.BoardState.Damage((x, 0), 1);
        controller.UpdateBoard();
        Assert.True(controller.BoardState.IsLastSection);
        controller.UpdateBoard();
        // The box broken in the first section counts for the third goal, which no condition names,
        // but not for the second, which belongs to the section that has just begun.
        Assert.Equal([1, 0, 1], controller.Goals.Select(goal => goal.GetTargets().Single().CurrentCount));
    }

    [Fact]
    public void Petals_can_be_cleared_below_what_belongs_to_the_next_section()
    {
        // The section at 1 comes first and plays from column 2, where the petal lies. The bush
        // stands in column 1, which only the section at -9 plays.
        var level = Author("""
            AvailableColourTiles="Red">
              <Legend><Item Key="R" Value="kinds/bush/bush"/><Item Key="A" Value="kinds/petals/layers-1"/></Legend>
              <Sections><LevelSection Position="1 0"/><LevelSection Position="-9 0"/></Sections>
              <Board>
                _ _ _
                _ R A
              </Board>
            """);
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;
        Assert.Contains(board.CellsInPlay, cell => cell.CellArchetype is Petal_CellArchetype);
        board.Damage((2, 1), 1);
        board.Tick();
        Assert.DoesNotContain(board.AllCells, cell => cell.CellArchetype is Petal_CellArchetype);
    }

    [Fact]
    public void Collectables_at_the_bottom_open_the_way()
    {
        var board = TestBoard.Create("rgbr", "gbrg", "brgb", "rgbr");
        var kind = new Collectable_TileArchetype { Name = "Ring", Tags = [TileTag.GravityCollectable] };
        foreach (var position in new BoardPosition[] { (0, 3), (0, 2), (1, 1) }) board.PlaceTile(new(kind, position, 1, BoardSize.One));
        var controller = new BoardController(new(), board, []);

        // The ring at (0, 3) lies on the bottom row and the one at (0, 2) rests on it, so both
        // count. The ring at (1, 1) still has ordinary pieces below it, which is why 3 is too
        // many.
        Assert.True(new DropGravityCollectable_Condition { DropCount = 2 }.CanProgress(controller));
        Assert.False(new DropGravityCollectable_Condition { DropCount = 3 }.CanProgress(controller));
        // The piece below the ring at (1, 1) makes way.
        new DropGravityCollectable_Condition().OnDeactivated(controller);
        Assert.Equal([(1, 2)], board.AllTiles.Where(tile => tile.State == TileState.Destroyed).Select(tile => tile.Position));
    }

    /// <summary>
    /// The condition cannot know this private type, so it has to recognise the rings by the tag
    /// they were given.
    /// </summary>
    sealed class Collectable_TileArchetype : TileArchetype<Tile>;
}
