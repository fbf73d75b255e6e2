// Turns the drawings below content into the images that the game reads: dotnet run --project tools/ContentBuild [CONTENT OUTPUT]
using System.Diagnostics;
using Lumavale.ContentBuild;

string Root()
{
    for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        if (File.Exists(Path.Combine(folder, "Lumavale.slnx"))) return folder;
    throw new DirectoryNotFoundException("Run this inside a checkout, or name the folders CONTENT and OUTPUT.");
}

var (content, output) = args is [var from, var to] ? (from, to) : (Path.Combine(Root(), "content"), Path.Combine(Root(), "artifacts", "content"));
var time = Stopwatch.StartNew();
var result = PictureBuild.Run(content, output);
foreach (string fault in result.Faults) Console.Error.WriteLine(fault);
if (result.Made > 0) Console.WriteLine($"{result.Made} of {result.Total} pictures made in {time.Elapsed.TotalSeconds:0.0} s");
return result.Faults.Count == 0 ? 0 : 1;
