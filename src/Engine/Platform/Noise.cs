namespace Lumavale.Engine;

/// <summary>Smooth noise of two coordinates, the same on every machine.</summary>
public static class Noise
{
    static readonly byte[] order = Shuffle();

    /// <summary>Gradient noise after Ken Perlin, from 0 to 1, with 0.5 at whole coordinates.</summary>
    public static float Perlin(double placeX, double placeY)
    {
        int cellX = (int)Math.Floor(placeX);
        int cellY = (int)Math.Floor(placeY);
        float x = (float)(placeX - cellX);
        float y = (float)(placeY - cellY);
        float u = Fade(x);
        float v = Fade(y);
        float bottom = Lerp(Slope(cellX, cellY, x, y), Slope(cellX + 1, cellY, x - 1, y), u);
        float top = Lerp(Slope(cellX, cellY + 1, x, y - 1), Slope(cellX + 1, cellY + 1, x - 1, y - 1), u);
        return Math.Clamp(.5f + Lerp(bottom, top, v) * .7071f, 0, 1); // the directions of the slopes are 1 / .7071 long
    }

    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Lerp(float a, float b, float t) => a + (b - a) * t;

    /// <summary>The dot product with one of eight directions, chosen by the corner.</summary>
    static float Slope(int cornerX, int cornerY, float x, float y) => (order[(order[cornerX & 255] + cornerY) & 255] & 7) switch
    {
        0 => x + y,
        1 => x - y,
        2 => -x + y,
        3 => -x - y,
        4 => 1.4142f * x,
        5 => -1.4142f * x,
        6 => 1.4142f * y,
        _ => -1.4142f * y,
    };

    static byte[] Shuffle()
    {
        byte[] bytes = Enumerable.Range(0, 256).Select(i => (byte)i).ToArray();
        new Random(1).Shuffle(bytes);
        return bytes;
    }
}
