namespace Lumavale.Benchmarks;

/// <summary>What each test of the whole game pays: a new database, the login and all downloads, in a process that has done so before.</summary>
sealed class BackendStart : BackendBenchmark
{
    public override string Name => "backend: login and downloads, warm";

    public override void Prepare()
    {
        Dispose();
        StartEngine();
    }

    public override int Run()
    {
        LogIn();
        var (objects, catalogue, titleData) = (Client.GetObjects(), Client.GetCatalogItems("Main"), Client.GetTitleData());
        _ = (Await(objects), Await(catalogue), Await(titleData), Await(Client.GetTime()));
        return 1;
    }
}
