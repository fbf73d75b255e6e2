// Measures everything, or only what has one of the given texts in its name: dotnet run -c Release --project benchmarks -- board
using System.Diagnostics;
using Lumavale.Benchmarks;

const string Alone = "--alone";

var benchmarks = typeof(Benchmark).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!)
    .OrderBy(benchmark => benchmark.Name);

if (args is [Alone, var name])
{
    var benchmark = benchmarks.Single(each => each.Name == name);
    var (microseconds, bytes, ratio) = benchmark.Measure(TimeSpan.FromSeconds(1));
    (benchmark as IDisposable)?.Dispose();
    Console.WriteLine($"{benchmark.Name,-50}{microseconds,14:F2}{bytes,10:F0}{ratio,10:F2}");
    return 0;
}

// Each one runs in its own process. The engine is static, so code that one has compiled and objects that it has left would change the next result.
int code = 0;
Console.WriteLine($"{"",-50}{"microseconds",14}{"bytes",10}{"ratio",10}");
foreach (var benchmark in benchmarks.Where(each => args.Length == 0 || args.Any(text => each.Name.Contains(text, StringComparison.OrdinalIgnoreCase))))
{
    using var process = Process.Start(Environment.ProcessPath!, [Alone, benchmark.Name]);
    process.WaitForExit();
    if (process.ExitCode != 0) code = 1;
}
return code;
