using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// What a hand does, for whoever plays in its place: tests, scripts and robots. A gesture reports its events to <see cref="Input"/> as it is
/// enumerated; each number is how many frames are to pass before it goes on. Points are pixels of the screen.
/// </summary>
public static class Gestures
{
    public static IEnumerable<int> Click(Vector2 point, int pointer = 0)
    {
        Input.Press(point, pointer);
        yield return 2;
        Input.Release(point, pointer);
        yield return 2;
    }

    /// <param name="frames">How long it is on its way.</param>
    public static IEnumerable<int> Drag(Vector2 from, Vector2 to, int frames = 2, int pointer = 0)
    {
        Input.Press(from, pointer);
        yield return 2;
        for (int i = 1; i <= frames; i++)
        {
            Input.Move(Vector2.Lerp(from, to, (float)i / frames), pointer);
            yield return 1;
        }
        Input.Release(to, pointer);
        yield return 2;
    }

    public static IEnumerable<int> Hit(Key key)
    {
        Input.PressKey(key);
        Input.ReleaseKey(key);
        yield return 2;
    }
}
