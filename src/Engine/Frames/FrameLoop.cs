using System.Diagnostics;

namespace Lumavale.Engine;

/// <summary>
/// Steps the game by one frame. A window calls it with the time that has passed, a test with the time that it wants to pass;
/// nothing above can tell the difference.
/// </summary>
public static class FrameLoop
{
    /// <summary>The actions of each point. An array is replaced when it changes, so that a loop over it can go on.</summary>
    static readonly Action[][] steps = [.. Enumerable.Repeat<Action[]>([], (int)FramePoint.EndOfFrame + 1)];

    /// <summary>True between <see cref="Start"/> and <see cref="Stop"/>.</summary>
    public static bool IsRunning { get; private set; }

    /// <summary>The point that the current frame has reached.</summary>
    public static FramePoint Point { get; private set; }

    /// <summary>Makes the calling thread the main thread, resets the clocks and runs the <see cref="BeforeFirstSceneAttribute"/> hooks.</summary>
    public static void Start()
    {
        if (IsRunning) Stop();
        MainThread.Record();
        Time.Reset();
        Wait.Reset();
        IsRunning = true;
        StartHookAttribute.RunAll<BeforeFirstSceneAttribute>();
    }

    /// <summary>Ends the game: tells <see cref="App"/>, destroys all scenes and releases all assets.</summary>
    public static void Stop()
    {
        if (!IsRunning) return;
        App.RaiseQuitting();
        Scenes.Clear();
        Wait.Reset();
        Assets.ReleaseAll();
        Array.Fill(steps, []);
        IsRunning = false;
    }

    /// <summary>Calls the action in every frame at this point, after components and before waits, until the result is disposed or the game ends.</summary>
    public static IDisposable Each(FramePoint point, Action step)
    {
        steps[(int)point] = [.. steps[(int)point], step];
        return new Registration(point, step);
    }

    public static void Step(float elapsed)
    {
        long frameStart = Stopwatch.GetTimestamp();
        Time.Advance(elapsed);
        Input.Advance();
        UIEvents.Update();
        Pass(FramePoint.Input);
        while (Time.TakeFixedStep())
        {
            ComponentHooks.FixedStep.Run();
            Swinging.Run();
            Pass(FramePoint.FixedStep);
        }
        ComponentHooks.Start.RunOnce();
        ComponentHooks.Update.Run();
        Pass(FramePoint.Update);
        MainThread.Queue.Run();
        Pass(FramePoint.Awaits);
        Tweens.Run();
        ComponentHooks.Animate.Run();
        Pass(FramePoint.Animation);
        ComponentHooks.LateUpdate.Run();
        Pass(FramePoint.LateUpdate);
        Pass(FramePoint.AfterLateUpdate);
        UICanvas.FitAll();
        UILayout.Now();
        Pass(FramePoint.Draw);
        Display.Draw();
        Sounds.Step();
        Pass(FramePoint.EndOfFrame);
        CalmFrames.Use(frameStart);
    }

    static void Pass(FramePoint point)
    {
        Point = point;
        foreach (var step in steps[(int)point])
        {
            try { step(); }
            catch (Exception error) { EngineLog.Exception(error, point.ToString()); }
        }
        Wait.Run(point);
    }

    sealed class Registration(FramePoint point, Action step) : IDisposable
    {
        public void Dispose() => steps[(int)point] = [.. steps[(int)point].Where(other => other != step)];
    }
}
