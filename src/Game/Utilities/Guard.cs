namespace Lumavale.Utilities;

/// <summary>Runs a step whose failure must not stop the caller. The error is logged, with what was being done.</summary>
public static class Guard
{
    public static void Run(Action step, string during)
    {
        try { step(); }
        catch (Exception error) { EngineLog.Exception(error, during); }
    }

    /// <summary>A cancellation isn't a failure, so it reaches the caller.</summary>
    public static async Task RunAsync(Func<Task> step, string during)
    {
        try { await step(); }
        catch (Exception error) when (error is not OperationCanceledException) { EngineLog.Exception(error, during); }
    }
}
