/*
 * Checks how a level gets from text to a playable board and how bad content is refused. Most tests
 * pass XML to Author, whose text starts inside the opening Match3Level tag, so it holds
 * attributes, then a closing bracket, then the children. A ContentException is expected while
 * loading, whereas softer problems are logged and fetched with TakeErrors or returned as a report
 * string. Two tests build or change Match3Level objects directly to reach bounds and validation,
 * and the last one runs the same validation over the levels that ship.
 */
namespace Lumavale.Match3;

public class LevelTests : LevelTest
{
    [Fact]
    public void A_level_is_drawn_as_it_is_played()
    {
        // Pieces stand at the even characters of a picture row and walls between them at the odd
        // ones, so in "# r g|b #" the b at character 6 is column 3 and the bar at character 5
        // parts columns 2 and 3. The dashes have a line of their own and wall off the rows above
        // and below it. X takes two kinds from the legend, a floor and the bomb on it.
        var level = Author("""
            TurnCount="9" AvailableColourTiles="Red 0.5, Blue">
              <Legend><Item Key="X" Value="kinds/floor/flows-left, kinds/power-ups/bomb"/></Legend>
              <Board>
                # r g|b #
                y _ : X u
                  -   -
                r b r b r
              </Board>
            """);
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;

        // Both '_' and ':' come out as a free place here; what tells them apart is that the ':' at
        // (2, 1) can't accept a piece, which is asserted below.
        Assert.Equal(["#rgb#", "y..@u", "rbrbr"], TestBoard.Rows(board));
        Assert.Equal((BombType.Large, Direction.Left), (((Bomb_Tile)board.Tiles[3, 1]!).BombType, board.Cells[3, 1, 0]!.Gravity));
        Assert.False(board.Positioning.CellCanAcceptTile((2, 1)));
        Assert.True(board.Positioning.IsWallBetweenPositions((2, 0), (3, 0)));
        Assert.True(board.Positioning.IsWallBetweenPositions((1, 1), (1, 2)) && board.Positioning.IsWallBetweenPositions((3, 1), (3, 2)));
        // Just the two dashes count as horizontal; the bar between (2, 0) and (3, 0) is a wall of
        // the other direction.
        Assert.Equal(2, level.Walls.Count(wall => wall.Horizontal));
        // The top of each column.
        Assert.Equal("(0, 1), (1, 0), (2, 0), (3, 0), (4, 1)", string.Join(", ", board.Spawners[0].EntryRegions.Points.OrderBy(point => point.X)));
    }

    /// <summary>
    /// Each picture breaks one rule: an unknown letter, a mark at an odd character (the third dot
    /// of ". .. ."), an edge column without any place, and rows that are shorter or longer than the
    /// others. Messages count rows from 1, although positions count from 0.
    /// </summary>
    [Theory]
    [InlineData(". . Q", "The legend does not tell what 'Q' is")]
    [InlineData(". .. .", "'.' in \". .. .\" stands between two positions")]
    [InlineData("# . .\n# . .", "empty row or column at its edge")]
    [InlineData(". . .\n. .\n. . .", "level.xml(1): Board: Row 2 of the picture, \". .\", has 2 places")]
    [InlineData(". . .\n. . . .", "Row 2 of the picture")]
    public void A_wrong_picture_tells_what_is_wrong(string board, string problem) =>
        Assert.Contains(problem, Assert.Throws<ContentException>(() => Author($"><Board>{board}</Board>")).Message);

    /// <summary>
    /// The parts between slashes are checked one by one. "many" is no number, 77 is a number but no
    /// colour, a lone "Left" runs out of parts, 0 can be read but is out of range, and Purple is a
    /// colour that this kind does not take. In the last case the parameters can be read, but the
    /// piece does not fit on the floor around it.
    /// </summary>
    [Theory]
    [InlineData("soda-bottle/bottle", "Left/Red/many/1", "many")]
    [InlineData("soda-bottle/bottle", "Left/77/3/1", "77 is no TileColour")]
    [InlineData("soda-bottle/bottle", "Left", "Parameter index is out of bounds")]
    [InlineData("ribbon/piece", "1/0", "'Hits' has an invalid value: 0")]
    [InlineData("turn-bomb/clock", "Wildcard/3", "invalid value: Wildcard")]
    [InlineData("juice-box/bar", "Red/Purple/Red/Red", "invalid value: Purple")]
    [InlineData("light-bulbs/bulbs", "Red/55/none/none", "invalid value: 55")]
    [InlineData("curtain/curtain", "Red/5/0/1", "'Width' has an invalid value: 0")]
    [InlineData("crystal/bar", "Right/2", "free floor for its whole size")]
    public void Parameters_that_make_no_piece_are_refused_with_level_position_and_reason(string factory, string parameters, string reason)
    {
        // S is the third place of the only row, hence (2, 0) in the message. The second "level"
        // there is the key under which Author loads its file.
        var refusal = Assert.Throws<ContentException>(() => Author($"""
            ><Legend><Item Key="S" Value="kinds/{factory} {parameters}"/></Legend><Board>. . S _</Board>
            """));
        Assert.Contains($"Level level can't make kinds/{factory} \"{parameters}\" at (2, 0)", refusal.Message);
        Assert.Contains(reason, refusal.Message);
    }

    [Fact]
    public void A_spawner_of_pieces_that_cover_several_positions_is_refused() => Assert.Contains("Only pieces of one position can come in", Assert.Throws<ContentException>(() => Author("""
        ><Spawners><Scripted_Spawner SpawnerArchetype="kinds/spawners/script" SpawnList="kinds/birdhouse/house"/></Spawners><Board>. . .</Board>
        """)).Message);

    /// <summary>
    /// Kinds with an empty ItemCode are left out first, since they would otherwise form one large
    /// group that shares the empty text.
    /// </summary>
    [Fact]
    public void Every_kind_has_its_own_letters_in_the_text_of_a_board() =>
        Assert.All(Assets.LoadAll<BaseArchetype>("kinds").Where(kind => kind.ItemCode != "").GroupBy(kind => kind.ItemCode, kind => kind.Key), kinds => Assert.Single(kinds));

    [Fact]
    public void A_board_too_wide_for_its_section_is_reported()
    {
        // Ten columns are more than a section shows, so the piece in column 0 can't be reached.
        // The level still loads; exactly one error is logged.
        Author("><Board>. . . . . . . . . .</Board>");
        Assert.EndsWith("never in play: (0, 0)", Assert.Single(TakeErrors())); // the first column becomes the border
    }

    [Fact]
    public void Bounds_begin_at_the_first_cell_and_end_above_the_last()
    {
        var floor = TestBoard.Floor;
        var bush = new Bush_TileFactory { CreatedCellFactory = TestBoard.Floor, Priority = 1 };
        var level = new Match3Level { Cells = [new(new(2, 3, 0), floor), new(new(4, 7, 1), floor)] };
        // The end is exclusive: the cells reach (4, 7, 1), so it would be (5, 8, 2) without the
        // spare layer.
        Assert.Equal(new RectInt3d(new(2, 3, 0), new(5, 8, 3)), level.Bounds); // layer 2 is spare
        // AllCells counts from the corner of the bounds, so (4, 7, 1) less (2, 3, 0) gives (2, 4,
        // 1). LevelToBoardPos also turns the rows over: level row 7 is the highest and becomes
        // board row 0.
        Assert.Equal(new CellPosition(2, 4, 1), level.AllCells().Last().Position);
        Assert.Equal(new BoardPosition(2, 0), level.LevelToBoardPos((4, 7)));

        // Bounds are kept, not worked out on each read, so new tiles change nothing until
        // RecalculateBounds. Then x runs from 2 to 9, which makes 8 columns, and the cell that the
        // bush creates takes one more layer.
        level.Tiles = [new((2, 3), TestBoard.Colours[0]), new((9, 3), bush)];
        Assert.Equal(3, level.Bounds.Size.X);
        level.RecalculateBounds();
        Assert.Equal((8, 4), (level.Bounds.Size.X, level.Bounds.Size.Layer));
        Assert.Equal(2, level.GetLevelProperties().GetRuntimeCellFactoryZPosition(floor));
        // The bush is second in the array but comes first here because of its Priority of 1.
        Assert.Equal(bush, level.AllTiles().First().Tile);
        // Without cells the bounds stay at their default, even if there are tiles.
        Assert.Equal(default, new Match3Level { Tiles = level.Tiles }.Bounds);
    }

    [Fact]
    public void A_level_is_checked_against_what_it_supplies()
    {
        var red = new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 1000)] };
        var boxes = new CollectTiles_Goal { Targets = [new(TestBoard.BlockerKind, 3)] };
        var level = Author("""AvailableColourTiles="Red, Blue"><Board>. . . .</Board>""");
        var box = new Standard_TileFactory { TileArchetype = TestBoard.BlockerKind };
        level.Tiles = [new((0, 0), box), new((2, 0), box)];

        // A goal of 1000 red pieces passes with none on the map, because Red is among the colours
        // that keep coming in.
        level.Goals = [red];
        Assert.Null(level.GoalValidationGetLongErrorString());
        // Boxes do not come in from above, so the two on the map are the whole supply, and a goal
        // of 3 is both a mismatch and impossible.
        level.Goals = [red, boxes];
        Assert.Equal(
            "Goal validation errors in level:\n----\n - Required count mismatch, goal is (Blocker: x3) but found (Blocker: x2) on map"
            + "\n - Goal target is impossible! (Blocker: x3)\n----", level.GoalValidationGetLongErrorString());

        // A lawn supplies the bare floor once, not with each of its cells.
        Assert.Null(Assets.Load<Match3Level>("levels/samples/petal-carpet").GoalValidationGetLongErrorString());

        // The level wrote no spawner, so Spawners[0] is the one it got by itself. Its archetype
        // expects a RandomColour_Spawner, which makes a Scripted_Spawner with that archetype the
        // wrong type. The null entry must be reported too and must not stop the check of the next
        // one.
        level.Spawners = [null, new Scripted_Spawner { Name = "Top", SpawnerArchetype = level.Spawners[0]!.SpawnerArchetype }];
        string report = level.SpawnerValidationGetLongErrorString()!;
        Assert.Contains("level has a null spawner.\n", report);
        Assert.Contains("level with spawner Top is wrong type (Scripted_Spawner) for expected type required by spawner archetype (RandomColour_Spawner).\n", report);
    }

    /// <summary>What ships must be playable: every goal can be met, and every parameter is one that its factory knows.</summary>
    [Fact]
    public void Every_level_of_the_game_is_sound()
    {
        foreach (var level in Assets.LoadAll<Match3Level>("levels"))
        {
            var errors = new List<string>();
            level.GoalValidation(errors);
            // To ask for less than there is, is up to the author.
            Assert.DoesNotContain(errors, error => error.Contains("impossible") || error.Contains("goal is missing"));
            Assert.Null(level.ParameterValidationGetLongErrorString());
            Assert.Null(level.SpawnerValidationGetLongErrorString());
            Assert.True(level.Goals.Length > 0 && level.TurnCount > 0, $"{level.Key} never ends");
        }
    }
}
