/*
 * Gives benchmarks of PlayFab calls a running engine without a display. A derived class calls
 * StartEngine first, then LogIn, and passes its own calls to Await, which keeps the frames going
 * until the answer is there.
 */
using Lumavale.Outside;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Benchmarks;

/// <summary>An engine without a window, with the real title and a data folder of its own.</summary>
abstract class BackendBenchmark : Benchmark, IDisposable
{
    /// <summary>
    /// Null before StartEngine and after Dispose, so that disposing then does nothing.
    /// </summary>
    DirectoryInfo? folder;

    protected static PlayFabClient Client => PlayFabClient.Current;

    public virtual void Dispose()
    {
        if (folder == null) return;
        FrameLoop.Stop();
        Assets.Close();
        folder.Delete(recursive: true);
        folder = null;
    }

    protected void StartEngine()
    {
        // The data folder is set before the frame loop starts, so no frame runs with another one.
        DataFolder.Path = (folder = Directory.CreateTempSubdirectory("lumavale")).FullName;
        MainThread.CollectsWorkers = true;
        TypeTable.Register(typeof(OutsideWorld).Assembly);
        ContentFolders.Open();
        FrameLoop.Start();
        FrameLoop.Step(0);
    }

    protected static T Await<T>(Task<PlayFabResult<T>> call) where T : class
    {
        while (!call.IsCompleted) FrameLoop.Step(1 / 60f);
        // An answer without a result becomes an exception with the text of its error. A failed
        // task throws from call.Result itself.
        return call.Result.Result ?? throw new InvalidOperationException(call.Result.Error!.ToString());
    }

    protected static void LogIn() => Await(Client.LoginWithCustomID("benchmark", createAccount: true, PlayerCombinedInfoRequest.Everything));
}
