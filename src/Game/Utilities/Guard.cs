namespace Lumavale.Utilities;

/// <summary>For a step whose failure must not change the course of things: it is logged, with what was being done, and the caller goes on.</summary>
public static class Guard
{
    public static void Run(Action step, string during)
    {
        try { step(); }
        catch (Exception error) { EngineLog.Exception(error, during); }
    }

    /// <summary>A cancellation is no failure: it reaches the caller.</summary>
    public static async Task RunAsync(Func<Task> step, string during)
    {
        try { await step(); }
        catch (Exception error) when (error is not OperationCanceledException) { EngineLog.Exception(error, during); }
    }
}
