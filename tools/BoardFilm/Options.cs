/*
 * Reads the command line: the level and the output come first, then options and actions in any
 * order. The caller makes sure that the first two exist and sets the invariant culture, on which
 * parsing the cells relies.
 */
namespace Lumavale.BoardFilm;

sealed class Options
{
    public Options(string[] arguments)
    {
        (Level, Output) = (arguments[0], arguments[1]);
        for (var i = 2; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                case "--frames":
                    // "20-80/4" gives 20, 80 and 4. Without the last number, or with 0, every
                    // frame is taken, not every fourth as when the option is missing.
                    var numbers = arguments[++i].Split('-', '/').Select(int.Parse).ToArray();
                    (First, Last, Every) = (numbers[0], numbers[1], numbers.ElementAtOrDefault(2) is var every and > 0 ? every : 1);
                    break;
                case "--cells":
                    var area = arguments[++i].Split(',').Select(float.Parse).ToArray();
                    Cells = new(area[0], area[1], area[2], area[3]);
                    break;
                case "--pixels": CellPixels = int.Parse(arguments[++i]); break;
                default:
                    // "20 hit 3,5" becomes frame 20 with the words "hit" and "3,5". A misspelt
                    // option also lands here and fails as a number.
                    var words = arguments[i].Split(' ');
                    Actions.Add((int.Parse(words[0]), words[1..]));
                    break;
            }
        }
    }

    public string Level { get; }

    public string Output { get; }

    public int First { get; } = 20;

    public int Last { get; } = 80;

    public int Every { get; } = 4;

    /// <summary>The part of the board that is seen: the left column, the upper row, and how many of each.</summary>
    public (float Left, float Top, float Width, float Height) Cells { get; } = (0, 0, 9, 9);

    public int CellPixels { get; } = 80;

    public List<(int Frame, string[] Words)> Actions { get; } = [];
}
