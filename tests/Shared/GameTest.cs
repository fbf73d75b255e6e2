using System.Xml;
using System.Xml.Linq;
using Lumavale.Engine;

namespace Lumavale.Tests;

/// <summary>A running engine without a window, with a log that must stay free of errors unless a test expects them.</summary>
public abstract class GameTest : IDisposable
{
    readonly List<string> errors = [];
    readonly List<string> folders = [];

    protected GameTest()
    {
        folders.Add(DataFolder.Path = Directory.CreateTempSubdirectory("lumavale").FullName);
        EngineLog.Written += Hear;
        MainThread.CollectsWorkers = true;
        TypeTable.Register(GetType().Assembly);
        Environment.SetEnvironmentVariable("LC_ALL", "C.UTF-8"); // tests expect English texts on every machine
        FrameLoop.Start();
    }

    /// <summary>What a failure to end in time should tell besides.</summary>
    protected static Func<string>? Situation { get; set; }

    protected static void Step(int frames = 1, float seconds = 1 / 60f)
    {
        for (int i = 0; i < frames; i++) FrameLoop.Step(seconds);
    }

    /// <summary>Steps through one of the <see cref="Gestures"/>.</summary>
    protected static void Perform(IEnumerable<int> gesture)
    {
        foreach (int frames in gesture) Step(frames);
    }

    /// <summary>Steps until the task has ended; fails with its error, or when it takes too many frames.</summary>
    protected static void StepUntil(Task task, int mostFrames = 10_000)
    {
        for (int i = 0; i < mostFrames && !task.IsCompleted; i++) Step();
        if (!task.IsCompleted) Assert.Fail($"Still waiting after {mostFrames} frames{Situation?.Invoke()}");
        task.GetAwaiter().GetResult();
    }

    protected static T StepUntil<T>(Task<T> task, int mostFrames = 10_000)
    {
        StepUntil((Task)task, mostFrames);
        return task.Result;
    }

    /// <summary>The errors logged so far; reading them says that they were expected.</summary>
    protected string[] TakeErrors()
    {
        string[] taken = errors.ToArray();
        errors.Clear();
        return taken;
    }

    /// <summary>Opens a content folder with these files: the key of an XML file, or a name with its ending, and the text.</summary>
    protected void Author(params (string Key, string Text)[] files)
    {
        string folder = Directory.CreateTempSubdirectory("lumavale").FullName;
        folders.Add(folder);
        foreach (var (key, text) in files)
        {
            string file = Path.Combine(folder, Path.HasExtension(key) ? key : key + ".xml");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Assets.Open(folder);
    }

    /// <summary>Fails with a line for each problem.</summary>
    protected static void AssertNone(IEnumerable<string> problems)
    {
        string lines = string.Join('\n', problems.Distinct());
        Assert.True(lines == "", lines);
    }

    /// <summary>Every attribute in the content, and where it stands. Files that aren't well-formed are left out.</summary>
    protected static IEnumerable<(XAttribute Field, string Place)> AuthoredFields()
    {
        return from key in Assets.Keys<EngineObject>("")
               from field in Read(key)?.DescendantsAndSelf().Attributes() ?? []
               select (field, $"{key}({((IXmlLineInfo)field).LineNumber}): {field}");

        static XElement? Read(string key)
        {
            try { return Assets.ReadXml(key); }
            catch (ContentException) { return null; }
        }
    }

    public virtual void Dispose()
    {
        FrameLoop.Stop();
        Display.Close();
        Assets.Close();
        EngineLog.Written -= Hear;
        folders.ForEach(Delete);
        Assert.True(errors.Count == 0, string.Join('\n', errors));
        GC.SuppressFinalize(this);
    }

    /// <summary>A worker that the game has left behind may still write a file there.</summary>
    static void Delete(string folder)
    {
        for (int attempts = 50; ; attempts--)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
                return;
            }
            catch (IOException) when (attempts > 0) { Thread.Sleep(100); }
        }
    }

    void Hear(LogLine line)
    {
        if (line.Kind == LogKind.Error) errors.Add(line.Text);
    }
}
