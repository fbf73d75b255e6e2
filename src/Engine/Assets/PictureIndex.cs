using System.Globalization;
using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// The list of all pictures, written by the content build: a line for each, with tabs between its fields. The stamp in a line tells the build what the image
/// was made from.
/// </summary>
public static class PictureIndex
{
    public const string FileName = "pictures.tsv";

    const string Heading = "key\tfile\tstamp\twidth\theight\toverhang left\ttop\tright\tbottom\tborder left\ttop\tright\tbottom\tpivot x\ty";

    /// <summary>Empty when the file is missing or of another version: the build then makes everything anew.</summary>
    public static List<(PictureInfo Picture, string Stamp)> Read(string file)
    {
        var pictures = new List<(PictureInfo, string)>();
        if (!File.Exists(file)) return pictures;
        using var lines = new StreamReader(file);
        if (lines.ReadLine() != Heading) return pictures;
        while (lines.ReadLine() is { } line)
        {
            string[] fields = line.Split('\t');
            float Number(int i) => float.Parse(fields[i], NumberStyles.Float, CultureInfo.InvariantCulture);
            Margins Margins(int i) => new(Number(i), Number(i + 1), Number(i + 2), Number(i + 3));
            pictures.Add((new PictureInfo
            {
                Key = fields[0],
                File = fields[1],
                Size = new Vector2(Number(3), Number(4)),
                Overhang = Margins(5),
                Border = Margins(9),
                Pivot = new Vector2(Number(13), Number(14)),
            }, fields[2]));
        }
        return pictures;
    }

    /// <summary>Replaces the file in one step, so that a game that starts meanwhile reads either the old one or the new one.</summary>
    public static void Write(string file, IEnumerable<(PictureInfo Picture, string Stamp)> pictures)
    {
        string fresh = $"{file}.{Environment.ProcessId}";
        using (var lines = new StreamWriter(fresh) { NewLine = "\n" })
        {
            lines.WriteLine(Heading);
            foreach (var (p, stamp) in pictures.OrderBy(p => p.Picture.Key, StringComparer.Ordinal))
            {
                float[] numbers =
                [
                    p.Size.X, p.Size.Y, p.Overhang.Left, p.Overhang.Top, p.Overhang.Right, p.Overhang.Bottom,
                    p.Border.Left, p.Border.Top, p.Border.Right, p.Border.Bottom, p.Pivot.X, p.Pivot.Y,
                ];
                lines.WriteLine($"{p.Key}\t{p.File}\t{stamp}\t{string.Join('\t', numbers.Select(n => n.ToString(CultureInfo.InvariantCulture)))}");
            }
        }
        File.Move(fresh, file, overwrite: true);
    }
}
