using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Lumavale.ContentBuild;

/// <summary>An SVG file, and the files beside it of which it shows parts.</summary>
sealed partial class DrawingFile(string folder, byte[] bytes)
{
    static readonly XName href = "href";

    readonly SortedDictionary<string, byte[]> others = new(
        FromOthers().Matches(Encoding.UTF8.GetString(bytes)).Select(m => m.Groups[1].Value).Distinct().ToDictionary(f => f, f => File.ReadAllBytes(Path.Combine(folder, f))),
        StringComparer.Ordinal);

    /// <summary>All that the picture depends on.</summary>
    public byte[] Everything => [.. bytes, .. others.Values.SelectMany(b => b)];

    /// <summary>The drawing, with the parts of others in place.</summary>
    public XElement Read()
    {
        var root = Parse(bytes);
        foreach (var (file, content) in others)
        {
            var other = Parse(content);
            var groups = other.Elements().Where(e => e.Attribute("id") != null).ToDictionary(e => e.Attribute("id")!.Value);
            foreach (var use in root.Descendants().Where(e => e.Attribute(href)?.Value.StartsWith(file + "#") == true).ToList())
            {
                string id = use.Attribute(href)!.Value[(file.Length + 1)..];
                if (!groups.TryGetValue(id, out var group)) throw new InvalidDataException($"there is no group {id} at the top of {file}");
                use.ReplaceWith(new XElement(root.Name.Namespace + "g", use.Attributes().Where(a => a.Name != href), group));
            }
            root.AddFirst(other.Elements().Where(e => e.Name.LocalName == "defs"));
        }
        return root;
    }

    static XElement Parse(byte[] file) => XDocument.Load(new MemoryStream(file)).Root!;

    [GeneratedRegex("""\shref="([^"#:]+\.svg)#""")]
    private static partial Regex FromOthers();
}
