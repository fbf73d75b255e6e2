using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;
using Microsoft.Data.Sqlite;

namespace Lumavale.Benchmarks;

/// <summary>A won level from request to answer, against one bare commit of a row as large as a player.</summary>
class BackendCall : BackendBenchmark
{
    SqliteConnection? bare;
    int level;

    public override string Name => "backend: a function call";

    public override void Prepare()
    {
        if (bare != null) return;
        StartEngine();
        LogIn();
        bare = new SqliteConnection($"Data Source={DataFolder.File("bare.db")};Pooling=false");
        bare.Open();
        RunBare("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; CREATE TABLE one (value); INSERT INTO one VALUES (0)");
    }

    public override int Run() => Finish(Win());

    public override int RunPlainly() => RunBare("UPDATE one SET value = randomblob(2000)");

    public override void Dispose()
    {
        bare?.Dispose();
        base.Dispose();
    }

    protected Task<PlayFabResult<ExecuteFunctionResult>> Win() =>
        Client.ExecuteFunction("CompleteLevel", new JsonObject { ["expectedLevel"] = ++level, ["gainedCash"] = 300, ["gainedStars"] = 1 }, $"win {level}");

    protected static int Finish(Task<PlayFabResult<ExecuteFunctionResult>> call) => Await(call).Error is { } error ? throw new InvalidOperationException(error.Message) : 1;

    int RunBare(string sql)
    {
        using var command = new SqliteCommand(sql, bare);
        return command.ExecuteNonQuery();
    }
}
