using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>The XML files below the mounted folders.</summary>
[NotPatchable]
sealed class AuthoredFiles : IAssetSource
{
    readonly SortedDictionary<string, string> files = new(StringComparer.Ordinal);

    /// <summary>Contents of files that another thread has read ahead; null once the game has started. Until then many files are read several times.</summary>
    ConcurrentDictionary<string, byte[]>? filesReadAhead = [];

    public void Mount(string folder)
    {
        string[] found = [.. Assets.FilesIn(folder, ".xml")];
        if (filesReadAhead is { } texts) Task.Run(() => ReadAhead(found, texts));
        foreach (string file in found)
        {
            string key = Path.GetRelativePath(folder, file)[..^".xml".Length].Replace('\\', '/');
            if (!files.TryAdd(key, file)) EngineLog.Error($"{file}: {files[key]} has the same key");
        }
    }

    public IEnumerable<string> Keys => files.Keys;

    public bool Has(string key) => files.ContainsKey(key);

    /// <inheritdoc cref="Assets.Locate"/>
    public ContentException Locate(string key, string problem)
    {
        if (!Has(key)) return new ContentException(key, problem);
        XObject place = ReadXml(key);
        foreach (string word in problem.Split(": "))
            if (place is XElement element) place = Find(element, word) ?? place;
        return new ContentException($"{files[key]}({((IXmlLineInfo)place).LineNumber})", problem);
    }

    /// <summary>Finds the field with this name, or else the first part with this name or with a field of this value.</summary>
    static XObject? Find(XElement element, string word) => element.Attributes().FirstOrDefault(field => field.Name.LocalName == word)
        ?? (XObject?)element.Descendants().FirstOrDefault(part => part.Name.LocalName == word || part.Attributes().Any(field => field.Value == word));

    public XElement ReadXml(string key)
    {
        try { return XDocument.Load(Open(key), LoadOptions.SetLineInfo).Root!; }
        catch (XmlException error) { throw new ContentException($"{files[key]}({error.LineNumber})", error.Message.ReplaceLineEndings(" ")); }
    }

    /// <inheritdoc cref="Assets.ReadAttributes"/>
    public Dictionary<string, string> ReadAttributes(string key)
    {
        try
        {
            using var reader = XmlReader.Create(Open(key));
            Dictionary<string, string> attributes = [];
            reader.MoveToContent();
            while (reader.MoveToNextAttribute()) attributes[reader.LocalName] = reader.Value;
            return attributes;
        }
        catch (XmlException) { return []; }
    }

    /// <summary>
    /// True when the root element is of this type; the rest is not read. Also true when the file can't be read or no type has the element's name: loading it
    /// tells what is wrong.
    /// </summary>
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

    public EngineObject Load(string key) => AssetReader.Read(key, files[key], ReadXml(key));

    /// <summary>Frees the files that were read ahead. From now on each load sees what an author has changed.</summary>
    public void ForgetAhead() => filesReadAhead = null;

    MemoryStream Open(string key) => new(filesReadAhead?.GetValueOrDefault(files[key]) ?? File.ReadAllBytes(files[key]));

    static void ReadAhead(string[] found, ConcurrentDictionary<string, byte[]> texts)
    {
        foreach (string file in found)
        {
            // Whoever needs the file will get the error.
            try { texts[file] = File.ReadAllBytes(file); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
        }
    }
}
