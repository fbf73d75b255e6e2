using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>The XML files below the mounted folders.</summary>
[NotPatchable]
sealed class AuthoredFiles : IAssetSource
{
    readonly SortedDictionary<string, string> files = new(StringComparer.Ordinal);

    public void Mount(string folder)
    {
        foreach (var file in Assets.FilesIn(folder, ".xml"))
        {
            string key = Path.GetRelativePath(folder, file)[..^".xml".Length].Replace('\\', '/');
            if (!files.TryAdd(key, file)) EngineLog.Error($"{file}: {files[key]} has the same key");
        }
    }

    public IEnumerable<string> Keys => files.Keys;

    public bool Has(string key) => files.ContainsKey(key);

    public XElement ReadXml(string key) => XDocument.Load(files[key]).Root!;

    public Dictionary<string, string> ReadAttributes(string key)
    {
        Dictionary<string, string> attributes = [];
        try
        {
            using var reader = XmlReader.Create(files[key]);
            for (reader.MoveToContent(); reader.MoveToNextAttribute();) attributes[reader.LocalName] = reader.Value;
        }
        catch (XmlException) { }
        return attributes;
    }

    /// <summary>What its root element says, without reading the rest. A file that can't be read holds everything: loading it tells why.</summary>
    public bool Holds(string key, Type type)
    {
        try
        {
            using var stream = File.OpenRead(files[key]);
            using var reader = XmlReader.Create(stream);
            reader.MoveToContent();
            return type.IsAssignableFrom(AssetReader.TypeOf(reader.LocalName) ?? type);
        }
        catch (XmlException) { return true; }
    }

    public EngineObject Load(string key)
    {
        using var stream = File.OpenRead(files[key]);
        return AssetReader.Read(key, files[key], stream);
    }
}
