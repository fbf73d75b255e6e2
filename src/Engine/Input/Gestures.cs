using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Clicks, drags and key presses, made by tests, scripts and robots. A gesture reports its events to <see cref="Input"/> as it is enumerated; each number is
/// the count of frames to wait before the next step. Points are pixels of the screen.
/// </summary>
public static class Gestures
{
    public enum Stroke { Press, Move, Release }

    /// <summary>When set, gets the strokes instead of <see cref="Input"/>, to make them with a real pointer.</summary>
    public static Action<Stroke, Vector2>? Hand { get; set; }

    public static IEnumerable<int> Click(Vector2 point, int pointer = 0)
    {
        Report(Stroke.Press, point, pointer);
        yield return 2;
        Report(Stroke.Release, point, pointer);
        yield return 2;
    }

    /// <param name="frames">Number of frames in which the pointer moves.</param>
    public static IEnumerable<int> Drag(Vector2 from, Vector2 to, int frames = 2, int pointer = 0)
    {
        Report(Stroke.Press, from, pointer);
        yield return 2;
        for (int i = 1; i <= frames; i++)
        {
            Report(Stroke.Move, Vector2.Lerp(from, to, (float)i / frames), pointer);
            yield return 1;
        }
        Report(Stroke.Release, to, pointer);
        yield return 2;
    }

    public static IEnumerable<int> Hit(Key key)
    {
        Input.PressKey(key);
        Input.ReleaseKey(key);
        yield return 2;
    }

    static void Report(Stroke stroke, Vector2 point, int pointer)
    {
        if (Hand != null) Hand(stroke, point);
        else if (stroke == Stroke.Press) Input.Press(point, pointer);
        else if (stroke == Stroke.Move) Input.Move(point, pointer);
        else Input.Release(point, pointer);
    }
}
