/*
 * Times a "CompleteLevel" call through the PlayFab client, with a one-row SQLite update as the
 * plain counterpart. Prepare starts the engine on a temporary data folder, logs in and opens the
 * bare database, so it must come before either run. Win sends and Finish waits; they are separate
 * so that a subclass can do something else in between.
 */
using System.Text.Json.Nodes;
using Lumavale.Outside;
using Lumavale.Outside.PlayFab;
using Microsoft.Data.Sqlite;

namespace Lumavale.Benchmarks;

/// <summary>Reports a won level to the backend, from the request to the answer, compared with a single database commit of a row as large as a player.</summary>
class BackendCall : Benchmark, IDisposable
{
    DirectoryInfo? folder;
    SqliteConnection? bare;
    int level;

    public override string Name => "backend: a function call";

    public override void Prepare()
    {
        // The folder doubles as the mark that everything is set up, so a repeated call does
        // nothing.
        if (folder != null) return;
        DataFolder.Path = (folder = Directory.CreateTempSubdirectory("lumavale")).FullName;
        MainThread.CollectsWorkers = true;
        TypeTable.Register(typeof(OutsideWorld).Assembly);
        ContentFolders.Open();
        FrameLoop.Start();
        FrameLoop.Step(0);
        Await(PlayFabClient.Current.LoginWithCustomID("benchmark", createAccount: true, PlayerCombinedInfoRequest.Everything));
        // Without pooling, Dispose really closes the file, which has to happen before the folder
        // is deleted.
        bare = new SqliteConnection($"Data Source={DataFolder.File("bare.db")};Pooling=false");
        bare.Open();
        RunBare("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; CREATE TABLE one (value); INSERT INTO one VALUES (0)");
    }

    public override int Run() => Finish(Win());

    public override int RunPlainly() => RunBare("UPDATE one SET value = randomblob(2000)"); // one row changes: one step

    public void Dispose()
    {
        bare?.Dispose();
        FrameLoop.Stop();
        Assets.Close();
        folder?.Delete(recursive: true);
    }

    /// <summary>
    /// The level is raised before the text is built, so the first call sends expectedLevel 1 with
    /// "win 1", the second 2 with "win 2".
    /// </summary>
    protected Task<PlayFabResult<ExecuteFunctionResult>> Win() => PlayFabClient.Current.ExecuteFunction(
        "CompleteLevel", new JsonObject { ["expectedLevel"] = ++level, ["gainedCash"] = 300, ["gainedStars"] = 1 }, $"win {level}");

    /// <summary>
    /// Await throws when the request fails; this throws when the request succeeds but its result
    /// carries an error.
    /// </summary>
    protected static int Finish(Task<PlayFabResult<ExecuteFunctionResult>> call)
    {
        if (Await(call).Error is { } error) throw new InvalidOperationException(error.Message);
        return 1;
    }

    static T Await<T>(Task<PlayFabResult<T>> call) where T : class
    {
        while (!call.IsCompleted) FrameLoop.Step(1 / 60f);
        return call.Result.Result ?? throw new InvalidOperationException(call.Result.Error!.ToString());
    }

    int RunBare(string sql)
    {
        using var command = new SqliteCommand(sql, bare);
        return command.ExecuteNonQuery();
    }
}
