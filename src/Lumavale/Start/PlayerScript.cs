using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Lumavale.Engine;
using Lumavale.Playtests;

namespace Lumavale;

/// <summary>
/// Plays the game from a text, line by line; a new line begins when the one before is done. Off screen the game stands still while it waits for a line,
/// so a program can play through a pipe. Points are pixels of the picture from its upper left, as an image viewer shows them, or the name of an
/// object (its middle; <c>Card/Play</c> for a path).
/// <code>
/// wait 30                        waits 30 frames
/// at 120 click 540 900           "at" waits for a frame of the game; it can stand before every action
/// await Play                     until a finger can press it, for a minute of the game at most; prints how long the program has run by then
/// click Play
/// drag 100 200 to 300 200        takes 10 frames; with "in 30" at the end, 30
/// press 100 200                  "move" and "release" are written in the same way
/// wheel -3
/// key Escape
/// type Hello
/// resize 1280 720                as if the window had another size; off screen only
/// picture shot.png
/// list                           prints a point and the path of everything that can be clicked now
/// read Play                      prints what is written on it
/// memory                         prints how much the process uses, and the most that it has used
/// quit
/// </code>
/// </summary>
static class PlayerScript
{
    [Option("Plays the game as this text file says; - reads the standard input. PlayerScript.cs lists the actions")]
    static async Task Script(string file)
    {
        using var reader = file == "-" ? Console.In : new StreamReader(file);
        string? currentLine = null;
        App.Quitting += () =>
        {
            if (currentLine != null) CommandLine.Fail($"Script: the game has ended during \"{currentLine}\"");
        };
        while (await Worker.Run(reader.ReadLine) is { } line)
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            currentLine = line;
            try { await Do(words, line); }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                CommandLine.Fail($"Script: {line}: {error.Message}");
            }
            currentLine = null;
        }
    }

    static async ValueTask Do(string[] words, string line)
    {
        if (words[0] == "at")
        {
            int frame = int.Parse(words[1]);
            if (frame > Time.Frame) await Wait.Frames(frame - Time.Frame);
            words = words[2..];
        }
        switch (words[0])
        {
            case "wait": await Wait.Frames(int.Parse(words[1])); break;
            case "await":
                int lastFrame = Time.Frame + 60 * Playtest.FramesASecond;
                while (!CanBePressed(words[1]))
                {
                    if (Time.Frame > lastFrame) throw new FormatException("It can't be pressed after a minute; \"list\" tells what can");
                    await Wait.NextFrame();
                }
                Console.WriteLine($"Frame {Time.Frame}: {words[1]} after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
                break;
            case "click": await Perform(Gestures.Click(Point(words, 1, out _))); break;
            case "drag": await Drag(words); break;
            case "press": Input.Press(Point(words, 1, out _)); break;
            case "move": Input.Move(Point(words, 1, out _)); break;
            case "release": Input.Release(Point(words, 1, out _)); break;
            case "wheel": Input.TurnWheel(new Vector2(0, float.Parse(words[1], CultureInfo.InvariantCulture))); break;
            case "key": await Perform(Gestures.Hit(Enum.Parse<Key>(words[1]))); break;
            case "type": Input.Type(line[(line.IndexOf("type ", StringComparison.Ordinal) + 5)..]); break;
            case "resize": Display.Resize(int.Parse(words[1]), int.Parse(words[2])); break;
            case "picture":
                await Wait.At(FramePoint.EndOfFrame);
                Display.Save(words[1]);
                Console.WriteLine($"Frame {Time.Frame}: {words[1]}");
                break;
            case "list": List(); break;
            case "read": Console.WriteLine(string.Join(" | ", Needed(words[1]).GetAllBelow<TextLabel>().Select(label => label.Text))); break;
            case "memory":
                using (var process = Process.GetCurrentProcess())
                    Console.WriteLine($"{process.WorkingSet64 >> 20} MB, at most {process.PeakWorkingSet64 >> 20} MB");
                break;
            case "quit": App.Quit(); break;
            default: throw new FormatException("This is no action");
        }
    }

    static async ValueTask Drag(string[] words)
    {
        var from = Point(words, 1, out int next);
        if (words[next] != "to") throw new FormatException("\"to\" is missing");
        var to = Point(words, next + 1, out next);
        int frames = next < words.Length && words[next] == "in" ? int.Parse(words[next + 1]) : 10;
        await Perform(Gestures.Drag(from, to, frames));
    }

    static async ValueTask Perform(IEnumerable<int> gesture)
    {
        foreach (int frames in gesture) await Wait.Frames(frames);
    }

    static Vector2 Point(string[] words, int index, out int next)
    {
        if (float.TryParse(words[index], CultureInfo.InvariantCulture, out float x))
        {
            next = index + 2;
            return new Vector2(x, Display.Size.Y - float.Parse(words[index + 1], CultureInfo.InvariantCulture));
        }
        next = index + 1;
        return MiddleOf(Needed(words[index]));
    }

    static bool CanBePressed(string name) => Find(name)?.GetAllBelow<UIButton>().Exists(button => Touchable.Of(button.Object) != null) == true;

    static SceneObject Needed(string name) => Find(name) ?? throw new FormatException($"There is no active object \"{name}\"");

    /// <summary>Finds an object by its name, or by a path that begins below a root or at any active object.</summary>
    static SceneObject? Find(string name)
    {
        string[] path = name.Split('/', 2);
        var found = Scenes.Roots.Select(root => root.Find(name)).FirstOrDefault(target => target is { IsActive: true });
        return found ?? (path.Length == 2 ? Scenes.FindActive(path[0])?.Find(path[1]) : Scenes.FindActive(name));
    }

    static Vector2 MiddleOf(SceneObject target) =>
        (Camera.Main ?? throw new FormatException("There is no camera")).ToScreen(target.Rect?.WorldBounds.Center ?? target.Position);

    static void List()
    {
        foreach (var (target, point, _) in Touchable.All()) Console.WriteLine($"{point.X:0} {Display.Size.Y - point.Y:0} {PathOf(target)}");

        static string PathOf(SceneObject target) => target.Parent?.Parent == null ? target.Name : $"{PathOf(target.Parent)}/{target.Name}";
    }
}
