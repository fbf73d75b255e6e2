namespace Lumavale.Match3;

public static class PositionUtilities
{
    /// <summary>The positions on the straight line from start to end, both included.</summary>
    public static IEnumerable<BoardPosition> GetPointsOnLine(BoardPosition start, BoardPosition end)
    {
        int width = Math.Abs(end.X - start.X);
        int height = Math.Abs(end.Y - start.Y);
        var diagonal = new BoardPosition(Math.Sign(end.X - start.X), Math.Sign(end.Y - start.Y));
        var straight = width > height ? diagonal with { Y = 0 } : diagonal with { X = 0 };
        int longest = Math.Max(width, height);
        int shortest = Math.Min(width, height);

        int numerator = longest / 2;
        var point = start;
        for (int i = 0; i <= longest; i++)
        {
            yield return point;
            numerator += shortest;
            if (numerator < longest)
            {
                point += straight;
            }
            else
            {
                numerator -= longest;
                point += diagonal;
            }
        }
    }
}
