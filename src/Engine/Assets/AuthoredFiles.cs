using System.Collections.Concurrent;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>The XML files below the mounted folders.</summary>
[NotPatchable]
sealed class AuthoredFiles : IAssetSource
{
    readonly SortedDictionary<string, string> files = new(StringComparer.Ordinal);
    readonly Dictionary<string, string?> places = [];

    /// <summary>What another core has read ahead, until the game has started: till then many files are asked for several times.</summary>
    ConcurrentDictionary<string, byte[]>? ahead = [];

    public void Mount(string folder)
    {
        string[] found = [.. Assets.FilesIn(folder, ".xml")];
        if (ahead is { } texts) Task.Run(() => ReadAhead(found, texts));
        foreach (var file in found)
        {
            string key = Path.GetRelativePath(folder, file)[..^".xml".Length].Replace('\\', '/');
            if (!files.TryAdd(key, file)) EngineLog.Error($"{file}: {files[key]} has the same key");
        }
    }

    public IEnumerable<string> Keys => files.Keys;

    public bool Has(string key) => files.ContainsKey(key);

    /// <summary>"" where there is none.</summary>
    public string FileOf(string key) => files.GetValueOrDefault(key, "");

    /// <summary>The file and line where this stands first. It looks through all files, and is for slips.</summary>
    public string? PlaceOf(string text)
    {
        if (places.TryGetValue(text, out string? known)) return known;
        byte[] wanted = Encoding.UTF8.GetBytes(text);
        foreach (string key in files.Keys)
        {
            byte[] all = Open(key).ToArray();
            if (all.AsSpan().IndexOf(wanted) is >= 0 and var at) return places[text] = $"{files[key]}({all.AsSpan(0, at).Count((byte)'\n') + 1})";
        }
        return places[text] = null;
    }

    public IEnumerable<XElement> ReadTemplates(string key)
    {
        for (var seen = new HashSet<string> { key };;)
        {
            var root = ReadXml(key, out var slip, out _);
            if (root == null) throw slip!;
            if (slip != null) Assets.Report(slip);
            yield return root;
            if (root.Name.LocalName != "Use" || root.Attribute("Template") is not { } template) yield break;
            if (!Has(template.Value) || !seen.Add(template.Value))
                throw new ContentException($"{files[key]}({((IXmlLineInfo)template).LineNumber})", $"Template: {template.Value}: {(Has(template.Value) ? "It contains itself" : "There is no such file")}");
            key = template.Value;
        }
    }

    public XElement ReadXml(string key)
    {
        if (!Has(key)) throw new ContentException(key, "There is no such file");
        var root = ReadXml(key, out var slip, out _);
        return slip == null ? root! : throw slip;
    }

    /// <summary>What can be read of a file, and why that isn't all.</summary>
    XElement? ReadXml(string key, out ContentException? slip, out bool isCut)
    {
        (slip, isCut) = (null, false);
        (int, string) wrong;
        try
        {
            var whole = XDocument.Load(Open(key), LoadOptions.SetLineInfo).Root!;
            if (whole.DescendantNodes().OfType<XText>().FirstOrDefault(text => text.Value.Contains("\"/>")) is not { } text) return whole;
            wrong = (((IXmlLineInfo)text).LineNumber + text.Value[..^text.Value.TrimStart().Length].Count(sign => sign == '\n'), "An element that lacks its \"<\" is only text");
        }
        catch (XmlException error) { wrong = (error.LineNumber, error.Message); }
        var root = ForgivingXml.Read(new StreamReader(Open(key)).ReadToEnd(), out isCut, out var found);
        var (line, problem) = found ?? wrong;
        slip = new ContentException($"{files[key]}({line})", problem);
        return root;
    }

    public Dictionary<string, string> ReadAttributes(string key)
    {
        try
        {
            using var reader = XmlReader.Create(Open(key));
            Dictionary<string, string> attributes = [];
            for (reader.MoveToContent(); reader.MoveToNextAttribute();) attributes[reader.LocalName] = reader.Value;
            return attributes;
        }
        catch (XmlException) { return ReadXml(key, out _, out _)?.Attributes().ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value) ?? []; }
    }

    /// <summary>What its root element says, without reading the rest. A file that can't be read holds everything: loading it tells why.</summary>
    public bool Holds(string key, Type type)
    {
        try
        {
            using var reader = XmlReader.Create(Open(key));
            reader.MoveToContent();
            return type.IsAssignableFrom(AssetReader.TypeOf(reader.LocalName) ?? type);
        }
        catch (XmlException) { return true; }
    }

    /// <summary>What isn't well-formed is read as it was probably meant. Data that was cut is refused, for it could be worth more without its end, unless it is <see cref="ForgivingAttribute"/>.</summary>
    public EngineObject Load(string key)
    {
        var root = ReadXml(key, out var slip, out bool isCut);
        if (root == null || isCut && AssetReader.TypeOf(root.Name.LocalName)?.IsDefined(typeof(ForgivingAttribute), inherit: false) != true) throw slip!;
        if (slip != null) Assets.Report(slip);
        return AssetReader.Read(key, files[key], root, slip, isCut);
    }

    /// <summary>From now on each load sees what an author has changed.</summary>
    public void ForgetAhead() => ahead = null;

    MemoryStream Open(string key) => new(ahead?.GetValueOrDefault(files[key]) ?? File.ReadAllBytes(files[key]));

    static void ReadAhead(string[] found, ConcurrentDictionary<string, byte[]> texts)
    {
        foreach (string file in found)
        {
            // Who needs it will be told what is wrong.
            try { texts[file] = File.ReadAllBytes(file); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
        }
    }
}
