// Measures everything whose name contains one of the given texts, or all: dotnet run -c Release --project benchmarks -- board
using Lumavale.Benchmarks;

var benchmarks = typeof(Benchmark).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!)
    .Where(benchmark => args.Length == 0 || args.Any(text => benchmark.Name.Contains(text, StringComparison.OrdinalIgnoreCase)))
    .OrderBy(benchmark => benchmark.Name);

Console.WriteLine($"{"",-50}{"microseconds",14}{"bytes",10}{"ratio",10}");
foreach (var benchmark in benchmarks)
{
    var (microseconds, bytes, ratio) = benchmark.Measure(TimeSpan.FromSeconds(1));
    (benchmark as IDisposable)?.Dispose();
    Console.WriteLine($"{benchmark.Name,-50}{microseconds,14:F2}{bytes,10:F0}{ratio,10:F2}");
}
