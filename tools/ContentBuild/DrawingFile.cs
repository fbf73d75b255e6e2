using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Lumavale.Engine;

namespace Lumavale.ContentBuild;

/// <summary>An SVG file, and the other files of which it shows parts.</summary>
sealed partial class DrawingFile(string path, byte[] bytes)
{
    static readonly XName href = "href";

    readonly SortedDictionary<string, byte[]> others = new(
        FromOthers().Matches(Encoding.UTF8.GetString(bytes)).Select(m => m.Groups[1].Value).Distinct()
            .Select(f => (Name: f, Path: Path.Combine(Path.GetDirectoryName(path)!, f))).Where(f => File.Exists(f.Path))
            .ToDictionary(f => f.Name, f => File.ReadAllBytes(f.Path)),
        StringComparer.Ordinal);

    /// <summary>The content of all these files. The picture changes only when this does.</summary>
    public byte[] Everything => [.. bytes, .. others.Values.SelectMany(b => b)];

    /// <summary>The drawing, with the parts of other files put in.</summary>
    public XElement Read()
    {
        var root = Parse(bytes);
        Refuse(DrawingCheck.Mistakes(root));
        foreach (var (file, content) in others)
        {
            var other = Parse(content);
            var groups = other.Elements().Where(e => e.Attribute("id") != null).ToLookup(e => $"{file}#{e.Attribute("id")!.Value}");
            foreach (var use in root.Descendants().Where(e => groups.Contains(e.Attribute(href)?.Value ?? "")).ToList())
            {
                var group = groups[use.Attribute(href)!.Value].First();
                use.ReplaceWith(new XElement(root.Name.Namespace + "g", use.Attributes().Where(a => a.Name != href), group));
            }
            root.AddFirst(other.Elements().Where(e => e.Name.LocalName == "defs"));
        }
        Refuse(DrawingCheck.Lost(root));
        return root;
    }

    /// <summary>An error with the file and the line of the mistake.</summary>
    public ContentException Slip(XObject place, string problem) =>
        new(place is IXmlLineInfo line && line.HasLineInfo() ? $"{path}({line.LineNumber})" : path, problem);

    void Refuse(IEnumerable<(XObject Place, string Problem)> mistakes)
    {
        foreach (var (place, problem) in mistakes) throw Slip(place, problem);
    }

    static XElement Parse(byte[] file) => XDocument.Load(new MemoryStream(file), LoadOptions.SetLineInfo).Root!;

    [GeneratedRegex("""\shref="([^"#:]+\.svg)#""")]
    private static partial Regex FromOthers();
}
