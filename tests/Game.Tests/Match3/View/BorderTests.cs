namespace Lumavale.Match3.View;

/// <summary>Which piece of border lies where around a floor, and how it is turned.</summary>
public class BorderTests
{
    // '.' has floor, '#' has none; x and y count from the upper left sign.
    [Theory]
    [InlineData(".", 0, -1, "Edge 0")]
    [InlineData(".", -1, 0, "Edge 90")]
    [InlineData(".", 1, 0, "Edge 270")]
    [InlineData(".", 1, -1, "OuterCorner 0")]
    [InlineData(".", -1, 1, "OuterCorner 180")]
    [InlineData("...|.#.|...", 1, 1, "Hole 0")]
    [InlineData(".#.|...", 1, 0, "HoleOneOpening 180")]
    [InlineData("#.|#.|..", 0, 1, "InnerCorner 90")]
    [InlineData(".##|###|#.#", 1, 1, "EdgeOneCorner 0")]
    [InlineData("##.|###|#.#", 1, 1, "EdgeOneCorner 0 mirrored")]
    [InlineData(".##|###|##.", 1, 1, "TwoOuterCornerDiagonal 90")]
    public void A_place_beside_the_floor_gets_its_piece(string rows, int x, int y, string expected)
    {
        string[] floor = rows.Split('|');
        var piece = BorderPiece.Find((x, y), place =>
            place.Y >= 0 && place.Y < floor.Length && place.X >= 0 && place.X < floor[0].Length && floor[place.Y][place.X] == '.');
        Assert.Equal(expected, $"{piece?.Shape} {piece?.Degrees}{(piece?.Mirrored == true ? " mirrored" : "")}");
    }
}
