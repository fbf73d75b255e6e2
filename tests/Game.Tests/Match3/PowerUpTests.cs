using Lumavale.Engine;
using Lumavale.Tests;

namespace Lumavale.Match3;

public class PowerUpTests : GameTest
{
    const string Cases = """
A rocket clears its row
xxxxx
xx-xx
xxxxx

A rocket clears its column
xx|xx
xxxxx
xxxxx

bomb
xxxxxxx
xxxxxxx
xxxxxxx
xxx@xxx
xxxxxxx
xxxxxxx
xxxxxxx

homing
......x
.......
xxx~xxx
xxxxxxx

disco
xxxxxxxxxx
xxrxxrxxxx
xxxxxxxgxx
rxxx*xxxxr

pairs
--
xxxxxxx
xx--xxx
xxxxxxx

-|
xxxxxxx
xx-|xxx
xxxxxxx

-@
xxxxxxx
xxxxxxx
xx-@xxx
xxxxxxx
xxxxxxx

@@
xxxxxxxxx
xxx@@xxxx
xxxxxxxxx

~~
x..x..x..
.........
xxx~~xxxx
xxxxxxxxx

*-
xxxxxxxxx
rxx*-xxxr
xxxxxxxxx
xxxxrxxxx

*@
xxxxxxxxxxx
xxxxxxxxxxx
xx*@xxxxrxx
xxxxxxxxxxx
xxxxxxxxxxx

*~
x..x..x..
.........
rxx*~xxxr
xxxxxxxxx

**
xxxxxxxxx
xxx**xxxx
xxxxxxxxx
""";
    [Fact]
    public void Draw()
    {
        var text = new System.Text.StringBuilder();
        foreach (var part in Cases.Split("\n\n"))
        {
            var lines = part.Split('\n').Where(l => l.Length > 2).ToArray();
            var title = lines[0];
            var rows = lines.Where(l => l.All(c => "x.~@-|*rgb".Contains(c)) ).ToArray();
            text.AppendLine(part.Split('\n')[0]);
            var all = new List<BoardPosition>();
            for (var x = 0; x < rows[0].Length; x++) for (var y = 0; y < rows.Length; y++) if ("~@-|*".Contains(rows[y][x])) all.Add((x, y));
            if (all.Count == 1) Side(text, rows, After(rows, all[0], null));
            else Side(text, rows, After(rows, all[0], all[1]), After(rows, all[1], all[0]));
        }
        File.WriteAllText("/tmp/pu/out.txt", text.ToString());
    }

    static void Side(System.Text.StringBuilder text, params string[][] boards)
    {
        for (var y = 0; y < boards[0].Length; y++) text.AppendLine(string.Join("   ", boards.Select(b => b[y])));
        text.AppendLine();
    }

    static string[] After(string[] rows, BoardPosition a, BoardPosition? b)
    {
        var controller = new BoardController(new(), TestBoard.Create(rows), []);
        var board = controller.BoardState;
        if (b is { } to) Assert.True(controller.SwapTiles(new(board.Tiles[a]!, board.Tiles[to]!)));
        else controller.TapTile(board.Tiles[a]!);
        Assert.True(board.TickUntilRest(false, 100));
        return TestBoard.Rows(board);
    }
}
