/*
 * Times the first drawing of up to 70 freshly loaded pictures. Before each run, Prepare replaces
 * the board, loads the pictures anew and steps frames until they are read, which keeps the reading
 * out of the measured time. The engine, the target and the camera are created by the first Prepare
 * alone.
 */
using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Benchmarks;

/// <summary>Draws the first frame with many new pictures, which were read in the background, compared with the mean of the first ten.</summary>
sealed class NewPictures : Benchmark, IDisposable
{
    const int Count = 70;

    PictureTarget? target;
    Camera camera = null!;
    SceneObject? board;

    public override string Name => $"engine: first frame with {Count} new pictures";

    public override void Prepare()
    {
        if (target == null)
        {
            ContentFolders.Open();
            FrameLoop.Start();
            MainThread.CollectsWorkers = true;
            Display.OpenMemory(540, 960);
            target = new PictureTarget(540, 960);
            camera = new SceneObject("Camera").Add<Camera>();
        }
        board?.Destroy();
        board = new SceneObject("Board");
        foreach (string key in Assets.Keys<Picture>("").Where(key => !key.StartsWith("backgrounds/")).Take(Count))
        {
            Assets.Release(Assets.Load<Picture>(key)); // each run needs pictures that are new
            int place = board.Children.Count;
            // The number of children before this one gives the cell, in rows of eight: piece 9
            // goes to (-2.5, -3).
            new SceneObject("Piece", board) { LocalPosition = new Vector2(place % 8 - 3.5f, place / 8 - 4) }.Add<Sprite>().Picture = Assets.Load<Picture>(key);
        }
        // Steps of zero length let the reads finish without moving the game's time on.
        var read = Picture.WhenRead();
        while (!read.IsCompleted) FrameLoop.Step(0);
    }

    public override int Run()
    {
        camera.DrawTo(target!);
        return 1;
    }

    /// <summary>
    /// Prepare comes before this too, so the first of the ten drawings also meets new pictures and
    /// the other nine repeat them.
    /// </summary>
    public override int RunPlainly()
    {
        for (int i = 0; i < 10; i++) Run();
        return 10;
    }

    public void Dispose()
    {
        FrameLoop.Stop();
        Display.Close();
        Assets.Close();
        MainThread.CollectsWorkers = false;
    }
}
