using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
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
        Check(root);
        return root;
    }

    /// <summary>Whoever draws it passes over a shape, a colour or a reference that it can't read, and the picture lacks it without a word.</summary>
    static void Check(XElement root)
    {
        var ids = root.DescendantsAndSelf().Attributes("id").Select(id => id.Value).ToHashSet();
        foreach (var attribute in root.DescendantsAndSelf().Attributes())
        {
            string name = attribute.Name.LocalName, text = attribute.Value;
            string? mistake =
                (name == "href" && text.StartsWith('#') ? text[1..] : Reference().Match(text) is { Success: true } found ? found.Groups[1].Value : null) is { } id && !ids.Contains(id) ? $"there is no \"{id}\""
                : name == "d" && !Outline().IsMatch(text) ? $"\"{(text.Length > 40 ? text[..40] + "…" : text)}\" is no path"
                : name is "fill" or "stroke" || name.EndsWith("-color") ? Colour().IsMatch(text) ? null : $"\"{text}\" is no colour"
                : null;
            if (mistake != null) throw new InvalidDataException($"{(attribute is IXmlLineInfo place && place.HasLineInfo() ? $"line {place.LineNumber}: " : "")}{name}: {mistake}");
        }
    }

    static XElement Parse(byte[] file) => XDocument.Load(new MemoryStream(file), LoadOptions.SetLineInfo).Root!;

    [GeneratedRegex(@"^url\(#([^)]*)\)$")]
    private static partial Regex Reference();

    [GeneratedRegex(@"^[MmZzLlHhVvCcSsQqTtAaEe\d+\-., \s]*$")]
    private static partial Regex Outline();

    [GeneratedRegex(@"^(#([\da-fA-F]{3}|[\da-fA-F]{6}|[\da-fA-F]{8})|url\(#[^)]*\)|[a-zA-Z]+)$")]
    private static partial Regex Colour();

    [GeneratedRegex("""\shref="([^"#:]+\.svg)#""")]
    private static partial Regex FromOthers();
}
