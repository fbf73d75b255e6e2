using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Finds where a frame differs from the one before, without looking at a pixel. Everything that is drawn leaves a mark, a hash of all that
/// decides its look, in each square that it touches; a square whose marks are those of the last frame need not be drawn again.
/// </summary>
sealed class FrameChanges(int width, int height)
{
    /// <summary>Length of a square's sides, in pixels.</summary>
    const int Square = 32;

    readonly int columns = (width + Square - 1) / Square;

    /// <summary>The open clips and layers. Each began at the save count <c>Depth</c> of the canvas, and ends when the count falls below <c>Depth</c>.</summary>
    readonly List<(int Depth, int Mark)> open = [];
    ulong[] marks = Squares(width, height), marksBefore = Squares(width, height);

    public void BeginFrame()
    {
        (marks, marksBefore) = (marksBefore, marks);
        Array.Fill(marks, 1UL); // new arrays hold 0: the first frame counts as changed everywhere
        open.Clear();
    }

    /// <summary>Notes that something is drawn in this area of the canvas.</summary>
    public void Add(SKCanvas canvas, SKRect area, int look)
    {
        var matrix = canvas.TotalMatrix;
        Add(matrix.MapRect(area.Standardized), HashCode.Combine(look, area, matrix, Surrounding));
    }

    public void AddEverywhere(int look) => Add(SKRect.Create(width, height), look);

    /// <summary>
    /// Notes that the canvas was saved and clipped, or given a layer. Until it is restored, this counts as part of the look of all that is drawn.
    /// </summary>
    public void Open(SKCanvas canvas, int look) => open.Add((canvas.SaveCount, HashCode.Combine(look, canvas.TotalMatrix, Surrounding)));

    /// <summary>Notes that the canvas was restored, which has ended clips and layers.</summary>
    public void Close(SKCanvas canvas)
    {
        while (open.Count > 0 && open[^1].Depth > canvas.SaveCount) open.RemoveAt(open.Count - 1);
    }

    /// <summary>Adds rectangles that cover all that has changed between two rows of pixels.</summary>
    public void Collect(int top, int bottom, List<SKRectI> changed)
    {
        var run = SKRectI.Empty;
        // The column behind the last one is empty and ends the last run.
        for (int x = 0; x <= columns; x++)
        {
            var column = SKRectI.Empty;
            for (int y = top / Square; x < columns && y * Square < bottom; y++)
                if (marks[y * columns + x] != marksBefore[y * columns + x]) column = Join(column, SKRectI.Create(x * Square, y * Square, Square, Square));
            if (column.IsEmpty && !run.IsEmpty) changed.Add(run);
            run = column.IsEmpty ? column : Join(run, column);
        }

        static SKRectI Join(SKRectI first, SKRectI second) => first.IsEmpty ? second : SKRectI.Union(first, second);
    }

    void Add(SKRect pixels, int mark)
    {
        // Soft edges reach up to 2 pixels further.
        bool touchesWidth = pixels.Right > -2 && pixels.Left < width + 2;
        bool touchesHeight = pixels.Bottom > -2 && pixels.Top < height + 2;
        if (!touchesWidth || !touchesHeight) return;
        int left = SquareAt(pixels.Left - 2, width);
        int right = SquareAt(pixels.Right + 2, width);
        int bottom = SquareAt(pixels.Bottom + 2, height);
        for (int y = SquareAt(pixels.Top - 2, height); y <= bottom; y++)
            foreach (ref ulong square in marks.AsSpan(y * columns + left, right - left + 1))
                square = (BitOperations.RotateLeft(square, 23) ^ (uint)mark) * 0x9E3779B97F4A7C15;
    }

    int Surrounding => open.Count > 0 ? open[^1].Mark : 0;

    static int SquareAt(float pixel, int size) => (int)Math.Clamp(pixel, 0, size - 1) / Square;

    static ulong[] Squares(int width, int height) => new ulong[(width + Square - 1) / Square * ((height + Square - 1) / Square)];
}
