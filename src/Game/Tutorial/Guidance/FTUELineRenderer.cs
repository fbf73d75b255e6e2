using System.Numerics;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>Draws a line around a group of cells, along the given sides. A corner is named by the cell whose lower right corner it is.</summary>
public sealed class FTUELineRenderer : Component
{
    public readonly record struct OutlinePosition(BoardPosition TilePosition, Direction[] LinePositionsOnTile);

    public required Line lineRenderer;

    public void ShowOutline(IEnumerable<OutlinePosition> outline)
    {
        var board = Service.Get<IMatch3Service>().BoardUI?.BoardContainer
            ?? throw new InvalidOperationException("Board containter is null when trying to calculate line renderer positions");
        lineRenderer.Points = [.. CalculateLineRendererPositions(outline).Select(point => lineRenderer.Object.ToLocal(board.ToWorld(point)))];
        lineRenderer.Enabled = true;
    }

    public void Hide() => (lineRenderer.Enabled, lineRenderer.Points) = (false, []);

    /// <summary>
    /// The points of the line, in the board's own coordinates. The line ends by running over its first edge again, so that its start is joined like
    /// every other corner.
    /// </summary>
    public static IEnumerable<Vector2> CalculateLineRendererPositions(IEnumerable<OutlinePosition> outline)
    {
        var edges = outline.SelectMany(cell => cell.LinePositionsOnTile.Select(side => ClockwiseEdge(cell.TilePosition, side))).ToList();
        List<BoardPosition> corners = [edges[0].From, edges[0].To];
        int next = 0;
        while (edges.Count > 1)
        {
            edges.RemoveAt(next);
            var last = corners[^1];
            next = edges.FindIndex(edge => edge.From == last || edge.To == last);
            if (next < 0)
            {
                EngineLog.Error(
                    $"Error: Something gone wrong calculating positions - is there a connection missing? Last position found connected: ({last.X},{last.Y})");
                break;
            }
            corners.Add(edges[next].To);
        }
        return corners.Append(corners[1]).Select(corner => BoardUI.BoardToLocalPosition(corner) + new Vector2(.5f, -.5f));
    }

    static (BoardPosition From, BoardPosition To) ClockwiseEdge(BoardPosition cell, Direction side) => side switch
    {
        Direction.Up => (cell - (1, 1), cell - (0, 1)),
        Direction.Right => (cell - (0, 1), cell),
        Direction.Down => (cell, cell - (1, 0)),
        _ => (cell - (1, 0), cell - (1, 1)),
    };
}
