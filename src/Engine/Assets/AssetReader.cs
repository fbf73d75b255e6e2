using System.Collections;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>
/// Reads one authored XML file: an element is a class, an attribute is a field.
/// <list type="bullet">
/// <item><c>Object</c> is a scene object, <c>Rect</c> one with a rectangle of the user interface, <c>Use Template="ui/button"</c> a copy of another template.
/// Any other element inside one of them is a component; if the copied template already has such a component, its fields are changed. A class derived
/// from that of a component in the template replaces it and keeps what was filled in: this is how a screen puts its own class into a template for screens.
/// An object has only one panel and only one button (<see cref="OnePerObjectAttribute"/>).</item>
/// <item><c>In Path="Card/Title"</c> inside <c>Use</c> changes a child of the copy.</item>
/// <item>Elsewhere an element that is named like a field fills this field: an object, or a list with an element for each item
/// (named after its class, or <c>Item</c>; in a map each item has a <c>Key</c>). Elements without such a field go to the list marked with <see cref="ItemsAttribute"/>.
/// A class may accept other names, too, through a static <c>FromElement(string)</c>.</item>
/// <item><c>#Name</c> (or <c>#Name/Child</c>) is the object of that name in this file (or a component of it, where the field wants one), <c>#</c> the root; <c>folder/name</c> is another asset.</item>
/// </list>
/// A file with an unknown name, a value that can't be read, a part that nothing reads or an empty <c>required</c> field is refused; the exception names each
/// mistake with line and field. The reader checks syntax and types only; whether a value makes sense is checked by the code that uses it.
/// </summary>
sealed class AssetReader
{
    readonly string file;
    readonly List<Action> references = [];
    readonly List<ContentException> slips = [];

    /// <summary>The elements, attributes and texts that something has read. Any other is a slip.</summary>
    readonly HashSet<XObject> readParts = [];

    SceneObject? root;
    bool isWhole = true;

    AssetReader(string file) => this.file = file;

    /// <summary>Reads a template (<see cref="SceneObject"/>) or an <see cref="Asset"/>, as the root element says.</summary>
    public static EngineObject Read(string key, string file, XElement element)
    {
        var reader = new AssetReader(file);
        EngineObject? result = null;
        reader.Guard(element, () => result = reader.ReadRoot(key, element));
        // After an element that couldn't be read, references to it would fail, too, and all that lies in it would count as unread.
        if (reader.isWhole)
        {
            reader.references.ForEach(reference => reference());
            // What lies in an unread element isn't named again.
            var readElements = element.DescendantsAndSelf().Where(reader.readParts.Contains);
            foreach (var part in readElements.Nodes().Concat<XObject>(readElements.Attributes()))
                if (part is not XComment && !reader.readParts.Contains(part))
                    reader.slips.Add(reader.Problem(part, $"Nothing reads {part.ToString()!.Trim().Split('\n')[0]}"));
        }
        if (reader.slips.Count == 0 && result is Asset asset) reader.Guard(element, asset.OnLoaded);
        return reader.slips.Count == 0 ? result! : throw new ContentException(reader.slips);
    }

    EngineObject ReadRoot(string key, XElement element)
    {
        if (IsObject(element)) return ReadObject(element, null);
        var type = TypeTable.Find(element.Name.LocalName, typeof(Asset)) ?? throw Problem(element, $"There is no asset class \"{element.Name.LocalName}\"");
        var data = (Asset)TypeTable.Create(type);
        Fill(data, element);
        data.Key = key;
        Assets.Announce(key, data);
        return data;
    }

    /// <summary>The type that a root element of this name is read as; null when there is no such class.</summary>
    public static Type? TypeOf(string name) => IsObject(name) ? typeof(SceneObject) : TypeTable.Find(name, typeof(Asset));

    // ---- Scene objects ----

    static bool IsObject(XElement element) => IsObject(element.Name.LocalName);

    static bool IsObject(string name) => name is "Object" or "Rect" or "Use";

    SceneObject ReadObject(XElement element, SceneObject? parent)
    {
        SceneObject target;
        if (element.Name.LocalName == "Use")
        {
            var template = Assets.Load<SceneObject>(Take(element, "Template") ?? throw Problem(element, "Template is missing"));
            var shell = parent ?? SceneObject.NewTemplate(""); // without a parent, the copy would come alive
            var replaced = new Dictionary<Component, Type>();
            FindReplaced(element, template, replaced);
            target = TreeCopy.Make(template, shell, template.ActiveSelf, replaced);
            if (parent == null) target.SetParent(null, keepWorldPose: false);
            target.Name = template.Name;
        }
        else
        {
            target = parent == null ? SceneObject.NewTemplate("") : new SceneObject("", parent);
            if (element.Name.LocalName == "Rect") target.Add<UIRect>();
        }
        root ??= target;
        ChangeObject(target, element);
        return target;
    }

    /// <summary>Finds the components of a template that this element, or one inside it, replaces with another class.</summary>
    static void FindReplaced(XElement element, SceneObject original, Dictionary<Component, Type> replaced)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "In")
            {
                if (FindBelow(original, child.Attribute("Path")?.Value ?? "") is { } part) FindReplaced(child, part, replaced);
            }
            else if (!IsObject(child) && TypeTable.Find(child.Name.LocalName, typeof(Component)) is { } type)
            {
                var present = OnePerObjectAttribute.FindRival(original, type) ?? original.Components.FirstOrDefault(c => type.IsSubclassOf(c.GetType()));
                if (present != null && !type.IsInstanceOfType(present)) replaced[present] = type;
            }
        }
    }

    /// <summary>Applies attributes to the object or its rectangle, and children as components and child objects.</summary>
    void ChangeObject(SceneObject target, XElement element)
    {
        var shorthandsLast = element.Attributes()
            .OrderBy(a => target.Rect != null && TypeTable.FindMember(typeof(UIRect), a.Name.LocalName) is { IsShorthand: true });
        foreach (var attribute in shorthandsLast)
        {
            string name = attribute.Name.LocalName;
            if (name is "Template" or "Path") continue;
            if (target.Rect != null && TypeTable.FindMember(typeof(UIRect), name) != null) SetText(target.Rect, attribute);
            else SetText(target, attribute);
        }
        foreach (var child in element.Elements()) Guard(child, () =>
        {
            if (IsObject(child)) ReadObject(child, target);
            else if (child.Name.LocalName == "In")
            {
                string path = Take(child, "Path") ?? throw Problem(child, "Path is missing");
                ChangeObject(FindBelow(target, path) ?? throw Problem(child, $"{target.Name} has no child \"{path}\""), child);
            }
            else ReadComponent(target, child);
        });
    }

    void ReadComponent(SceneObject target, XElement element)
    {
        string name = element.Name.LocalName;
        var type = TypeTable.Find(name, typeof(Component)) ?? throw Problem(element, $"There is no component \"{name}\"");
        var existing = target.Components.FirstOrDefault(c => c.GetType() == type) ?? OnePerObjectAttribute.FindRival(target, type);
        if (existing != null && !type.IsInstanceOfType(existing)) throw Problem(element, $"{name} can't share its object with {existing.GetType().Name}");
        Fill(existing ?? target.Add(type), element, isNew: existing == null);
    }

    // ---- Fields ----

    void Fill(object target, XElement element, bool isNew = true)
    {
        var type = target.GetType();
        var filled = new HashSet<string>();
        var shorthandsLast = element.Attributes().OrderBy(a => TypeTable.FindMember(type, a.Name.LocalName)?.IsShorthand);
        foreach (var attribute in shorthandsLast)
        {
            string name = attribute.Name.LocalName;
            // The key of an item in a map was read by ReadElement.
            if (name == "Key" && element.Parent != null && TypeTable.FindMember(type, name) == null) continue;
            SetText(target, attribute);
            filled.Add(name);
        }
        foreach (var child in element.Elements()) Guard(child, () =>
        {
            string name = child.Name.LocalName;
            if (TypeTable.FindMember(type, name) is { } member)
            {
                filled.Add(name);
                member.Set(target, ReadElement(child, member.Type, member.Get(target)));
            }
            else if (Array.Find(TypeTable.Members(type), m => m.TakesItems) is { } items)
                ((IList)items.Get(target)!).Add(ReadItem(child, TextValue.ElementType(items.Type)!));
            else throw NoField(child, type, name);
        });
        foreach (var member in TypeTable.Members(type))
        {
            if (!member.IsRequired || filled.Contains(member.Name)) continue;
            if (isNew || member.Get(target) == null) slips.Add(Problem(element, $"{member} must be filled"));
        }
    }

    void SetText(object target, XAttribute attribute) => Guard(attribute, () =>
    {
        string name = attribute.Name.LocalName;
        var member = TypeTable.FindMember(target.GetType(), name) ?? throw NoField(attribute, target.GetType(), name);
        // References are looked up when the whole file has been read.
        if (IsReference(member.Type) || member.Type == typeof(EventList))
            references.Add(() => Guard(attribute, () => member.Set(target, ReadReference(attribute.Value, member.Type))));
        else member.Set(target, TextValue.Read(attribute.Value, member.Type));
    });

    /// <summary>Reads an attribute that belongs to the file's grammar; null when it isn't there.</summary>
    string? Take(XElement element, string name)
    {
        if (element.Attribute(name) is not { } attribute) return null;
        readParts.Add(attribute);
        return attribute.Value;
    }

    object? ReadElement(XElement element, Type type, object? present)
    {
        if (typeof(IDictionary).IsAssignableFrom(type))
        {
            var map = (IDictionary)TypeTable.Create(type);
            var types = type.GetGenericArguments();
            foreach (var item in element.Elements()) Guard(item, () =>
            {
                object key = TextValue.Read(Take(item, "Key") ?? throw Problem(item, "Key is missing"), types[0])!;
                if (map.Contains(key)) throw Problem(item, $"There is another \"{key}\"");
                map.Add(key, ReadItem(item, types[1]));
            });
            return map;
        }
        if (TextValue.ElementType(type) is { } itemType)
        {
            var items = new List<object?>();
            foreach (var item in element.Elements()) Guard(item, () => items.Add(ReadItem(item, itemType)));
            return TextValue.MakeList(type, items);
        }
        return ReadItem(element, type, present);
    }

    /// <summary>A single object or value. The element's name may choose the class; text may stand in the attribute <c>Value</c> or in the element.</summary>
    object? ReadItem(XElement element, Type type, object? present = null)
    {
        if (IsReference(type) || TextValue.CanRead(type))
        {
            if (Take(element, "Value") is not { } text)
            {
                readParts.UnionWith(element.Nodes().OfType<XText>());
                text = element.Value.Trim();
            }
            return IsReference(type) ? ReadReference(text, type) : TextValue.Read(text, type);
        }
        var namedType = TypeTable.Find(element.Name.LocalName, type);
        object? made = namedType == null ? TypeTable.FromElement(type, element.Name.LocalName) : null;
        bool canCreate = namedType != null || !(type.IsAbstract || type.IsInterface);
        if (made == null && !canCreate) throw Problem(element, $"\"{element.Name.LocalName}\" is no {type.Name}");
        bool keepsPresent = present != null && (namedType == null || present.GetType() == namedType);
        object item = made ?? (keepsPresent ? present! : TypeTable.Create(namedType ?? type));
        Fill(item, element);
        return item;
    }

    // ---- References ----

    static bool IsReference(Type type) =>
        typeof(EngineObject).IsAssignableFrom(type) || (TextValue.ElementType(type) is { } element && typeof(EngineObject).IsAssignableFrom(element));

    /// <summary>
    /// Data (a file without scene objects) may name pictures that are never shown. So they are found now, but read only when the first is drawn.
    /// </summary>
    object? ReadReference(string text, Type type) =>
        root == null && (TextValue.ElementType(type) ?? type) == typeof(Picture) ? Picture.OnDemand(() => LookUp(text, type)) : LookUp(text, type);

    object? LookUp(string text, Type type)
    {
        if (type == typeof(EventList)) return EventList.Parse(text, FindObject);
        if (TextValue.ElementType(type) is { } element) return TextValue.MakeList(type, [.. TextValue.Split(text).Select(part => LookUp(part, element))]);
        if (text == "") return null;
        bool isComponent = typeof(Component).IsAssignableFrom(type);
        var assetType = isComponent ? typeof(SceneObject) : type;
        var found = text.StartsWith('#') ? FindObject(text) : Assets.Load(text, assetType);
        if (!isComponent) return found;
        return ((SceneObject)found).Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"\"{text}\" has no {type.Name}");
    }

    SceneObject FindObject(string text)
    {
        string name = text.TrimStart('#');
        var found = root == null || name == "" || name == root.Name ? root : FindBelow(root, name);
        return found ?? throw new FormatException($"There is no object \"{name}\" in this file");
    }

    /// <summary>Finds an object by its path. The first name in the path may lie deeper than the children.</summary>
    static SceneObject? FindBelow(SceneObject start, string path) =>
        start.Find(path) ?? (path.Split('/', 2) is [var first, var rest] ? start.FindDeep(first)?.Find(rest) : start.FindDeep(path));

    // ---- Problems ----

    /// <summary>Reads one part. A mistake in it is collected, and reading goes on. A mistake in another file keeps the line that it has there.</summary>
    void Guard(XObject place, Action read)
    {
        readParts.Add(place);
        try { read(); }
        catch (Exception error) when (error is ContentException or FormatException)
        {
            isWhole &= place is XAttribute;
            string name = (place as XAttribute)?.Name.LocalName ?? ((XElement)place).Name.LocalName;
            slips.Add(error is ContentException { HasLine: true } slip ? slip : Problem(place, $"{name}: {error.Message}"));
        }
    }

    /// <summary>Suggests a field whose name differs only in capitals: in files each name begins with one, whatever the code says.</summary>
    ContentException NoField(XObject place, Type type, string name)
    {
        var meant = Array.Find(TypeTable.Members(type), member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        return Problem(place, $"{type.Name} has no field \"{name}\"" + (meant != null ? $", but \"{meant.Name}\"" : ""));
    }

    ContentException Problem(XObject place, string problem) => new($"{file}({((IXmlLineInfo)place).LineNumber})", problem);
}
