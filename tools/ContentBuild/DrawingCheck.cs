using System.Collections.Concurrent;
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Svg;

namespace Lumavale.ContentBuild;

/// <summary>
/// Finds mistakes in an SVG file before it is drawn. The SVG library silently leaves out every element, attribute or value that it can't read. So this asks the
/// library what it knows. Elements and attributes in another namespace, which drawing programs add, are ignored.
/// </summary>
static partial class DrawingCheck
{
    static readonly ILookup<string, Type> elements = typeof(SvgElement).Assembly.GetExportedTypes()
        .Where(type => !type.IsAbstract).ToLookup(type => type.GetCustomAttribute<SvgElementAttribute>(inherit: false)?.ElementName ?? "");

    static readonly ConcurrentDictionary<(string Element, string Attribute), TypeConverter?> converters = [];

    /// <summary>The mistakes in one file by itself.</summary>
    public static IEnumerable<(XObject Place, string Problem)> Mistakes(XElement root)
    {
        var ids = new HashSet<string>();
        foreach (var element in root.DescendantsAndSelf().Where(element => element.Name.Namespace == root.Name.Namespace))
        {
            string name = element.Name.LocalName;
            if (!elements.Contains(name)) yield return (element, $"There is no element \"{name}\"");
            else
                foreach (var attribute in element.Attributes().Where(attribute => attribute.Name.Namespace == "" && !attribute.IsNamespaceDeclaration))
                {
                    if (attribute.Name == "id" && !ids.Add(attribute.Value)) yield return (attribute, $"id: There is another \"{attribute.Value}\"");
                    var fields = attribute.Name != "style" ? [[attribute.Name.LocalName, attribute.Value]]
                        : attribute.Value.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                            .Select(field => field.Split(':', 2, StringSplitOptions.TrimEntries));
                    foreach (string[] field in fields)
                        if (Mistake(name, field[0], field[^1]) is { } mistake) yield return (attribute, mistake);
                }
        }
    }

    /// <summary>References to ids that don't exist, after the parts of other files were put in.</summary>
    public static IEnumerable<(XObject Place, string Problem)> Lost(XElement root)
    {
        var ids = root.DescendantsAndSelf().Attributes("id").Select(id => id.Value).ToHashSet();
        return from attribute in root.DescendantsAndSelf().Attributes()
               from id in IdsIn(attribute)
               where !ids.Contains(id)
               select ((XObject)attribute, $"{attribute.Name.LocalName}: There is no \"{id}\"");

        static IEnumerable<string> IdsIn(XAttribute attribute)
        {
            bool isLink = attribute.Name.LocalName == "href" && attribute.Parent!.Name.LocalName is not ("image" or "a");
            return isLink ? [attribute.Value.TrimStart('#')] : Reference().Matches(attribute.Value).Select(found => found.Groups[1].Value);
        }
    }

    static string? Mistake(string element, string field, string text)
    {
        if (field.StartsWith('-') || field is "class" or "version" || (field.StartsWith("data-") && (element == "svg" || field == "data-once"))) return null;
        var converter = converters.GetOrAdd((element, field), key => ConverterOf(key.Element, key.Attribute));
        // The library draws masks, but has no property for them.
        if (converter == null && field != "mask") return $"{element} has no \"{field}\"";
        bool isRight = text == "inherit" || field switch
        {
            "d" => Outline().IsMatch(text),
            "points" => Points().IsMatch(text),
            "transform" or "gradientTransform" or "patternTransform" => Transform().IsMatch(text),
            "mask" or "clip-path" or "filter" => text == "none" || Reference().IsMatch(text),
            _ => (!text.StartsWith("url") || Reference().IsMatch(text)) && CanRead(converter!, text, isShare: field == "offset" || field.EndsWith("opacity")),
        };
        return isRight ? null : $"{field}: \"{(text.Length > 40 ? text[..40] + "…" : text)}\" can't be read";
    }

    static bool CanRead(TypeConverter converter, string text, bool isShare)
    {
        if (isShare)
            return float.TryParse(text.TrimEnd('%'), CultureInfo.InvariantCulture, out float share) && share >= 0 && share <= (text.EndsWith('%') ? 100 : 1);
        try { return converter.ConvertFrom(null, CultureInfo.InvariantCulture, text) != null; }
        catch (Exception error) when (error is not OutOfMemoryException) { return false; }
    }

    static TypeConverter? ConverterOf(string element, string attribute)
    {
        var found = elements[element].SelectMany(type => type.GetProperties())
            .FirstOrDefault(property => property.GetCustomAttribute<SvgAttributeAttribute>()?.Name == attribute);
        return found == null ? null : TypeDescriptor.GetConverter(found.PropertyType);
    }

    const string number = @"((?>[-+]?(\d+\.?\d*|\.\d+)([eE][-+]?\d+)?)[\s,]*)";

    /// <summary>The outline of a path: each letter is followed by the right number of numbers, once or several times.</summary>
    [GeneratedRegex(@"^\s*((?=[Mm])("
        + $@"[MmLlTt]\s*({number}{{2}})+"
        + $@"|[HhVv]\s*{number}+"
        + $@"|[Cc]\s*({number}{{6}})+"
        + $@"|[SsQq]\s*({number}{{4}})+"
        + $@"|[Aa]\s*({number}{{3}}([01][\s,]*){{2}}{number}{{2}})+"
        + @"|[Zz]\s*)+)?$", RegexOptions.ExplicitCapture)]
    private static partial Regex Outline();

    [GeneratedRegex($@"^\s*({number}{{2}})*$", RegexOptions.ExplicitCapture)]
    private static partial Regex Points();

    [GeneratedRegex($@"^((translate|scale)\(\s*{number}{{1,2}}\)"
        + $@"|rotate\(\s*{number}({number}{{2}})?\)"
        + $@"|skew[XY]\(\s*{number}\)"
        + $@"|matrix\(\s*{number}{{6}}\)"
        + @"|[\s,])*$", RegexOptions.ExplicitCapture)]
    private static partial Regex Transform();

    [GeneratedRegex(@"url\(#([^)]*)\)")]
    private static partial Regex Reference();
}
