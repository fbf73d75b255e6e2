using Lumavale.Match3;
// Shows what happens on a board frame by frame, as one picture. Moves and hits say in which frame they come; cells are counted from the upper left.
//   dotnet run --project tools/BoardFilm -- levels/main/011 film.png --frames 20-80/4 --cells 1,1,4,3 "20 hit 3,5" "22 swap 2,0 3,0" "40 touch 1,1"
// A level may also be an XML file of its own, so that a board can be tried without adding it to the game.
using System.Globalization;
using System.Numerics;
using Lumavale.BoardFilm;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length < 2 || !ContentFolders.Open()) return 1;
EngineLog.Written += line => Console.WriteLine(line.Text);
var options = new Options(args);
if (File.Exists(options.Level)) Assets.Mount(Path.GetDirectoryName(Path.GetFullPath(options.Level))!);
TypeTable.Register(typeof(Match3Level).Assembly);
MainThread.CollectsWorkers = true;
Chance.Repeat(1);

var frames = new List<(int Frame, byte[] Picture)>();
var file = Path.GetTempFileName() + ".png";
Display.OpenMemory((int)(options.Cells.Width * options.CellPixels), (int)(options.Cells.Height * options.CellPixels));
FrameLoop.Start();
Assets.Load<CoreMatch3Settings>("match3/settings").SetAsInstance();
var board = new ShownBoard(Assets.Load<Match3Level>(File.Exists(options.Level) ? Path.GetFileNameWithoutExtension(options.Level) : options.Level), options.Cells);
for (var frame = 0; frame <= options.Last; frame++)
{
    foreach (var action in options.Actions.Where(action => action.Frame == frame)) board.Do(action.Words);
    FrameLoop.Step(1 / 60f);
    if (frame < options.First || (frame - options.First) % options.Every != 0) continue;
    Display.Save(file);
    frames.Add((frame, File.ReadAllBytes(file)));
}
FrameLoop.Stop();
File.Delete(file);

FilmStrip.Save(frames, options.Output);
return 0;
