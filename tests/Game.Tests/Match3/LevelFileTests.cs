using System.Text;
using Lumavale.LevelLab;

namespace Lumavale.Match3;

public class LevelFileTests : LevelTest
{
    /// <summary>A file can't hold the goal that a section waits for.</summary>
    static IEnumerable<Match3Level> Storable => Assets.LoadAll<Match3Level>("levels/main").Where(level => level.Sections.Length < 2);

    [Fact]
    public void A_level_read_from_its_own_file_is_the_same_level()
    {
        foreach (var level in Storable.Append(SampleLevel.Create()))
        {
            byte[] file = level.SaveBinaryLevel();
            var copy = Read(file);
            Assert.Equal(file, copy.SaveBinaryLevel());
            Assert.Equal((level.Name, level.LayoutHash), (copy.Name, copy.LayoutHash));
            Assert.Equal(BoardOf(level), BoardOf(copy));
        }

        static string BoardOf(Match3Level level) => new BoardController(level, new HiddenBoardView(), 1).BoardState.GetLayoutString(false);
    }

    // Written byte by byte, so that files of other tools and of older versions stay readable.
    [Fact]
    public void The_form_of_a_file_is_fixed()
    {
        var file = new BinaryWriter(new MemoryStream());
        file.Write(5);
        WriteTexts("2/x");
        WriteTexts("kinds/floor/floor", "kinds/colours/red", "kinds/colours/limited-spawner");
        WriteBytes(0);                                          // no copied objects
        file.Write(3);
        file.Write("One"u8);
        file.Write((ushort)25);
        file.Write(7);                                          // revision
        file.Write(-1);                                         // expected attempts
        WriteBytes(2, 0, 0, 1, 0, 1);                           // hard; lives are spared; the start has its own colours; goals come first
        file.Write(1234);
        file.Write(-1);
        WriteBytes(1, 0, 0, 0x80, 0x3F, 2);                     // Blue 1
        WriteBytes(0);
        WriteBytes(1, 1, 0, 0, 0, 1);                           // a wall below (1, 0)
        WriteBytes(1);
        file.Write(1);
        file.Write(0);
        WriteBytes(2, 0, 0, 0, 1, 1, 1, 0, 1, 0, 2, 1, 0);      // red pieces at (0, 0), with a text out of the table, and at (1, 0)
        WriteBytes(2, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0);
        WriteBytes(2, 0, 0, 1, 0);                              // no goal, and one with its class name in place
        WriteText("Orvane.Match3.CollectColourTiles_Goal, Orvane.GameSpecific.Match3, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
        WriteBytes(2, 12, 0, 0, 44, 1, 2);                      // Red 12, Blue 300
        WriteBytes(1, 0, 1, 0);
        WriteText("Orvane.Match3.ColourLimited_Spawner, Orvane.GameSpecific.Match3, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
        WriteBytes(1, 2);
        file.Write(new byte[8]);
        file.Write(5);                                          // priority
        WriteBytes(1, 1, 1, 0, 0, 0, 0, 0, 0, 0);               // comes in at (1, 0)
        WriteBytes(12, 0, 0, 0, 2, 2, 6);                       // 12 of Blue and Orange
        WriteBytes(1, 0, 1, 0, 3, 1, 0, 0);                     // a section at (0, 3) with one condition
        WriteText("Orvane.Match3.DropGravityCollectable_Condition, Orvane.Match3, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
        file.Write(4);
        file.Write("what follows is not read"u8);

        var level = Read(((MemoryStream)file.BaseStream).ToArray());
        Assert.Equal(("One", 25, 7, -1, Match3LevelDifficulty.hard, 1234), (level.Name, level.TurnCount, level.LevelVersion, level.ExpectedAttempts, level.Difficulty, level.FixedSeed));
        Assert.Equal((false, true, false, true), (level.InfiniteTurns, level.PreventLosingAllLives, level.UseAvailableColourAsInitialSpawn, level.PrioritiseGoals));
        Assert.Equal([new(TileColour.Blue, 1)], level.AvailableColourTiles);
        Assert.Equal([new((1, 0), true)], level.Walls);
        Assert.Equal([(1, 0)], level.PreventShufflePositions);
        Assert.Equal(["2/x", null], level.Tiles.Select(tile => tile.Parameters));
        Assert.Equal([new(0, 0, 0), new(1, 0, 0)], level.Cells.Select(cell => cell.Position));
        Assert.Null(level.Goals[0]);
        Assert.Equal([new(TileColour.Red, 12), new(TileColour.Blue, 300)], ((CollectColourTiles_Goal)level.Goals[1]!).Targets);
        var spawner = (ColourLimited_Spawner)level.Spawners[0]!;
        Assert.Equal((5, 12, "(1, 0)"), (spawner.Priority, spawner.SpawnCount, spawner.EntryRegions.ToString()));
        Assert.Equal([TileColour.Blue, TileColour.Orange], spawner.AvailableColours);
        Assert.Equal(((0, 3), 4), (level.Sections[0]!.Position, ((DropGravityCollectable_Condition)level.Sections[0]!.ProgressionConditions[0]!).DropCount));

        void WriteBytes(params byte[] bytes) => file.Write(bytes);

        void WriteText(string text)
        {
            file.Write((ushort)text.Length);
            file.Write(Encoding.ASCII.GetBytes(text));
        }

        void WriteTexts(params string[] texts)
        {
            WriteBytes((byte)texts.Length);
            foreach (string text in texts) WriteText(text);
        }
    }

    [Theory]
    [InlineData("04000000", "Invalid map version 4 expected 5")]
    [InlineData("050000", "ends too early")]
    [InlineData("05000000 00 01 FFFF 41", "ends within a text of 65535 letters")]
    [InlineData("05000000 00 01 0400 6E6F6E65", "none")]
    [InlineData("05000000 00 00 01 00 0D00 53797374656D2E4F626A656374", "Cannot find type from string: System.Object")]
    [InlineData("05000000 00 00 00 FFFFFFFF", "ends within a text of -1 letters")]
    [InlineData("05000000 00 00 00 00000000 0100 00000000 00000000 09", "9 is no Match3LevelDifficulty")]
    [InlineData("05000000 00 00 00 00000000 0100 00000000 00000000 00000000 0000 00000000 00000000 00 00 01 FFFF 0000 01", "A wall at (65535, 0) stands on no board")]
    [InlineData("05000000 00 00 00 00000000 0100 00000000 00000000 00000000 0000 00000000 00000000 00 00 00 00 0100 00 00 00 03", "Reference ID is out of bounds! 3 >= 0")]
    public void A_damaged_file_ends_in_an_error_that_names_the_damage(string file, string error)
    {
        var failure = Assert.ThrowsAny<Exception>(() => Read(Convert.FromHexString(file.Replace(" ", ""))));
        Assert.Contains(error, failure.Message);
    }

    [Fact]
    public void A_reference_to_another_sort_of_asset_is_refused()
    {
        var level = SampleLevel.Create();
        level.Spawners = [new Spawner { SpawnerArchetype = Assets.Load<BaseSpawnerArchetype>("kinds/colours/spawner") }];
        level.Goals = [];
        Assert.Contains("wrong type (Spawner) for expected type", Assert.Throws<InvalidDataException>(() => Read(level.SaveBinaryLevel())).Message);
    }

    [Fact]
    public void A_file_is_refused_only_for_pieces_that_cannot_be_made()
    {
        var level = Author("""><Legend><Item Key="S" Value="kinds/soda-bottle/bottle Left/Red/777/1"/></Legend><Board>. . S _</Board>""");
        Assert.NotNull(level.ParameterValidationGetLongErrorString());
        Assert.Equal(level.LayoutHash, Read(level.SaveBinaryLevel()).LayoutHash);

        var scripted = Assets.LoadAll<Scripted_SpawnerArchetype>("kinds").First();
        level.Spawners = [new Scripted_Spawner { SpawnerArchetype = scripted, SpawnList = [Assets.Load<TileFactory>("kinds/soda-bottle/bottle")] }];
        Assert.Contains("from spawner", Assert.Throws<InvalidDataException>(() => Read(level.SaveBinaryLevel())).Message);
    }

    [Theory]
    [InlineData("no colour to spawn", "Wildcard can come in")]
    [InlineData("negative weights", "weight is no share")]
    [InlineData("endless weights", "weight is no share")]
    [InlineData("one colour", "never comes to rest")]
    [InlineData("no moves", "gives no move")]
    [InlineData("no moves, yet endless ones", "gives no move")]
    [InlineData("no work", "nothing to do")]
    [InlineData("a section beside the board", "offers no move")]
    [InlineData("belts into a ring", "can't be played")]
    public void A_level_that_cannot_be_played_is_refused(string fault, string error)
    {
        var level = Author($"""
            TurnCount="9" AvailableColourTiles="Red, Green, Blue, Yellow"><Goals><CollectColourTiles_Goal Targets="Blue 40"/></Goals>
            <Legend>
              <Item Key="R" Value="kinds/conveyor-belt/right, kinds/colours/any"/><Item Key="L" Value="kinds/conveyor-belt/left, kinds/colours/any"/>
              <Item Key="U" Value="kinds/conveyor-belt/up, kinds/colours/any"/><Item Key="D" Value="kinds/conveyor-belt/down, kinds/colours/any"/>
            </Legend>
            <Board>
              . . . . . . .
              {(fault == "belts into a ring" ? "R" : ".")} R R D . . .
              . U L L . . .
              . . . . . . .
              . . . . . . .
            </Board>
            """);
        if (fault != "belts into a ring") Read(level.SaveBinaryLevel()).TryOut();
        switch (fault)
        {
            case "no colour to spawn": level.AvailableColourTiles = [.. level.AvailableColourTiles, new(TileColour.Wildcard, .1f)]; break;
            case "negative weights": level.AvailableColourTiles = [new(TileColour.Red, -1), new(TileColour.Blue, 1)]; break;
            case "endless weights": level.AvailableColourTiles = [new(TileColour.Red, float.PositiveInfinity), new(TileColour.Blue, 1)]; break;
            case "one colour": level.AvailableColourTiles = [new(TileColour.Red, 1)]; break;
            case "no moves": level.TurnCount = 0; break;
            case "no moves, yet endless ones":
                level.TurnCount = 0;
                level.InfiniteTurns = true;
                break;
            case "no work": ((CollectColourTiles_Goal)level.Goals[0]!).Targets = [new(TileColour.Blue, 0)]; break;
            case "a section beside the board": level.Sections = [new((40, 0)), new((60, 0))]; break;
        }
        Assert.Contains(error, Assert.Throws<InvalidDataException>(() => Read(level.SaveBinaryLevel()).TryOut()).Message);
    }

    [Fact]
    public void No_damage_does_harm() => Assert.Empty(FileMutations.Run([.. Storable], 3000));

    static Match3Level Read(byte[] file)
    {
        var level = new Match3Level();
        level.LoadBinaryLevel(file).GetAwaiter().GetResult();
        return level;
    }
}
