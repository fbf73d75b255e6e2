/*
 * Checks which pieces the kinds of spawner give, in what order and when they run out. For authored
 * lists, the helper Spawn asks a spawner eight times on a tiny board and writes the answers as a
 * text of r, b and '.', which the tests compare. The tests of colours by chance take a spawner or
 * factory from a level and ask it directly, often many times. Pieces got this way are not on the
 * board until PlaceTile puts them there, so repeated requests meet the same layout.
 */
namespace Lumavale.Match3;

public class SpawnerTests : LevelTest
{
    static readonly TileFactory red = TestBoard.FactoryOf('r'), blue = TestBoard.FactoryOf('b');

    /// <summary>
    /// Empty entries are passed over without costing a turn: red, null, blue, null gives "rb" and
    /// not "r.b.". An independent pattern runs once for each position, so the first three requests
    /// give "rrb", the next three at the other position "rrb" again, and the last two find the
    /// first position used up.
    /// </summary>
    [Theory]
    [InlineData("script", "rb......")]
    [InlineData("pattern", "rrb.....")]
    [InlineData("independent pattern", "rrbrrb..")]
    [InlineData("parameters", "rb......")]
    [InlineData("endless parameters", "rbrbrbrb")]
    [InlineData("parameters without a factory", "........")]
    [InlineData("limited", "rrrrr...")]
    public void A_spawner_gives_what_its_author_wrote(string what, string given)
    {
        // A step with a factory gives at least one piece, even when its count is 0.
        var pattern = new Match3SpawnerPatternPreset { PatternItems = [new() { SpawnFactory = red, SpawnCount = 2 }, new(), new() { SpawnFactory = blue, SpawnCount = 0 }] };
        Spawner spawner = what switch
        {
            "script" => new Scripted_Spawner { SpawnerArchetype = new Scripted_SpawnerArchetype(), SpawnList = [red, null, blue, null] },
            "pattern" => new Pattern_Spawner { SpawnerArchetype = new Pattern_SpawnerArchetype(), Pattern = pattern },
            "independent pattern" => new Pattern_Spawner { SpawnerArchetype = new Pattern_SpawnerArchetype(), Pattern = pattern, IndependentSpawnPoints = true },
            "limited" => new ColourLimited_Spawner { SpawnerArchetype = Assets.Load<BaseSpawnerArchetype>("kinds/colours/limited-spawner"), SpawnCount = 5, AvailableColours = [TileColour.Red] },
            _ => new Parameter_Scripted_Spawner
            {
                SpawnerArchetype = new Parameter_Scripted_SpawnerArchetype(),
                SpawnInfinite = what != "parameters",
                PropertyConfigurations = what.EndsWith("factory") ? [new(null, null)] : [new(null, red), new(null, null), new(null, blue)],
            },
        };
        Assert.Equal(given, Spawn(spawner, sameTick: false));
    }

    /// <summary>
    /// The tick moves on only before the fifth request. The first four therefore share the red
    /// entry, although they come from both positions, and the last four share the blue one.
    /// </summary>
    [Fact]
    public void All_pieces_of_one_tick_can_be_the_same() =>
        Assert.Equal("rrrrbbbb", Spawn(new Scripted_Spawner { SpawnerArchetype = new Scripted_SpawnerArchetype(), SpawnList = [red, blue], SpawnMatchingOnSameTick = true }, sameTick: true));

    [Fact]
    public void A_copied_board_goes_on_where_the_script_stands()
    {
        var board = BoardWith(new Scripted_Spawner { SpawnerArchetype = new Scripted_SpawnerArchetype(), SpawnList = [red, blue] });
        var first = board.Spawners[0].SpawnerArchetype.Spawn(board.Spawners[0], (0, 0), board);
        var copy = board.Clone();
        // The copy must go on with blue, as red was taken before it was made. Its own step must
        // not use up the original's blue entry, which the last assertion checks.
        var second = copy.Spawners[0].SpawnerArchetype.Spawn(copy.Spawners[0], (0, 0), copy);
        Assert.Equal((TileColour.Red, TileColour.Blue), (((StandardColour_Tile)first).Colour, ((StandardColour_Tile)second).Colour));
        Assert.True(board.Spawners[0].SpawnerArchetype.CanSpawn(board.Spawners[0], (0, 0), board));
    }

    [Fact]
    public void Colours_come_by_their_weights_and_at_the_end_all_alike()
    {
        // Blue has no number and counts as 1, so red should come about three times as often, near
        // 3000 to 1000 in 4000 draws. The range from 2.5 to 3.5 leaves room for chance.
        var level = Author("""AvailableColourTiles="Green 0, Red 3, Blue"><Board>. . . .</Board>""");
        var board = new BoardController(level, new HiddenBoardView(), 1).BoardState;
        var colours = Draw();
        Assert.DoesNotContain(TileColour.Green, colours.Keys);
        Assert.InRange(colours[TileColour.Red] / (float)colours[TileColour.Blue], 2.5f, 3.5f);

        board.ToggleEORSequence();
        Assert.Equal(7, Draw().Count); // all colours of the game, also those that the level lacks

        Dictionary<TileColour, int> Draw() => Enumerable.Range(0, 4000)
            .Select(_ => ((StandardColour_Tile)board.Spawners[0].SpawnerArchetype.Spawn(board.Spawners[0], (0, 0), board)).Colour).CountBy(colour => colour).ToDictionary();
    }

    [Fact]
    public void A_piece_of_any_colour_avoids_its_neighbours()
    {
        var level = Author("""
            AvailableColourTiles="Red, Green, Blue, Yellow, Pink"><Board>
                # r #
                g _ b
                # y #
            </Board>
            """);
        var any = Assets.Load<TileFactory>("kinds/colours/any");
        // The four neighbours take every available colour but pink. A plain draw from five would
        // give pink once in five times, so 19 seeds in a row leave no room for luck.
        for (uint seed = 1; seed < 20; seed++)
        {
            var board = new BoardController(level, new HiddenBoardView(), seed, tickUntilRest: false).BoardState;
            Assert.Equal(TileColour.Pink, ((StandardColour_Tile)any.CreateTile((1, 1), board)).Colour);
        }
    }

    [Fact]
    public void A_piece_that_completes_a_line_can_be_planned()
    {
        var level = Author("""
            AvailableColourTiles="Red, Blue"><Board>
                _ _ _
                r r _
            </Board>
            """);
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;
        var kind = (RandomColour_SpawnerArchetype)board.Spawners[0].SpawnerArchetype;
        var spawner = (RandomColour_Spawner)board.Spawners[0];
        // Two red pieces alone are not enough: without a piece on its way to the third place there
        // is nothing to plan.
        Assert.Null(kind.FindPotentialMatch(board));

        // The proxy gives a piece that stands in for one still to come. Placed at (2, 1), it
        // completes the row, and the search returns the factory of the colour that is needed
        // together with the pieces it is for.
        var lookAhead = new Spawner { SpawnerArchetype = new RandomColour_SpawnerArchetype.Proxy_SpawnerArchetype() };
        board.PlaceTile(lookAhead.SpawnerArchetype.Spawn(lookAhead, (2, 1), board));
        var (factory, tiles) = kind.FindPotentialMatch(board)!.Value;
        // A plan is filed under tick and position. The board does not tick before the spawn below,
        // so the request there meets the plan.
        spawner.AddPendingSpawn(tiles[0].SpawnTick, tiles[0].SpawnPosition, factory);
        Assert.Equal(TileColour.Red, ((StandardColour_Tile)kind.Spawn(spawner, (2, 1), board)).Colour);
        // With two colours, red could also come by chance. The plan must be gone as well, or it
        // would be given a second time.
        Assert.False(spawner.HasPendingSpawn(board.TickCount, (2, 1)));
    }

    [Fact]
    public void The_bonus_at_the_end_soon_gives_only_rare_colours()
    {
        var level = Author("""
            AvailableColourTiles="Red, Blue, Green"><Board>
                r _ r
                b r b
                g b o
            </Board>
            """);
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;
        board.ToggleEORSequence();
        // Without animations, even the first piece has a rare colour.
        for (int i = 0; i < 200; i++)
        {
            // Red and blue are there three times each, green and the piece 'o' once. No new piece
            // is placed, so these counts hold for all 200 draws.
            var piece = (StandardColour_Tile)board.Spawners[0].SpawnerArchetype.Spawn(board.Spawners[0], (1, 0), board);
            Assert.False(piece.Colour is TileColour.Red or TileColour.Blue, $"{piece.Colour} is there three times");
        }
    }

    // Eight pieces: three at the first position, three at the second, two at the first; '.' when there was none.
    static string Spawn(Spawner authored, bool sameTick)
    {
        var board = BoardWith(authored);
        string given = "";
        var spawner = board.Spawners[0];
        for (int i = 0; i < 8; i++)
        {
            if (!sameTick || i == 4) board.Tick();
            // The division gives x = 0, 0, 0, 1, 1, 1, 0, 0 for the eight requests, so a spawner
            // that keeps a place for each position shows it on the return to the first.
            var position = new BoardPosition(i / 3 % 2, 0);
            // Spawn is called only after CanSpawn has agreed. Whatever is not a red piece is
            // written as b, so a wrong colour would show as b too.
            given += !spawner.SpawnerArchetype.CanSpawn(spawner, position, board) ? '.'
                : spawner.SpawnerArchetype.Spawn(spawner, position, board) is StandardColour_Tile { Colour: TileColour.Red } ? 'r' : 'b';
        }
        return given;
    }

    static BoardState BoardWith(Spawner spawner)
    {
        // The entry points are the two positions that Spawn asks for, and they replace any that
        // the spawner had. No cell is set on this board, so the pieces are taken by the tests' own
        // requests.
        spawner.EntryRegions = new() { Points = [(0, 0), (1, 0)] };
        return new(new() { Cells = new(2, 1, 1), Tiles = new(2, 1), Spawners = [spawner] });
    }
}
