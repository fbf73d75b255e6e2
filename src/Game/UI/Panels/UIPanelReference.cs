using System.Xml.Linq;

namespace Lumavale.UI;

/// <summary>Whether a reference holds its template, or loads it from the content when it is needed.</summary>
public enum UIPanelReferenceType { Template, Catalogs }

/// <summary>What the panel service knows of a panel before it exists.</summary>
public sealed class UIPanelReference
{
    public UIPanelReferenceType type;
    public UIPanel? template_value;
    /// <summary>The key of the template.</summary>
    public string catalog_value = "";
    public PanelID panelID;
    public bool useOwnCanvas;
    /// <summary>None: the default canvas.</summary>
    public UICanvasSettings? customCanvas;
    public string name = "";
    /// <summary>Of the panel's own canvas.</summary>
    public int sortingOrder;
    public bool allowStaggeredInstantiation = true;
    public List<PanelTag> tags = [];

    /// <summary>Takes what the template says of its panel, without loading anything. A value that can't be read keeps its default, and is told when the template loads.</summary>
    public static UIPanelReference Describe(string key, PanelID panelID)
    {
        var said = new Dictionary<string, string>();
        var parts = Assets.ReadTemplates(key).SelectMany(root => root.Elements()).ToArray();
        // Where none is a panel, somebody has misspelt the first.
        foreach (var field in parts.Where(IsPanel).DefaultIfEmpty(parts.FirstOrDefault()).Attributes()) said.TryAdd(field.Name.LocalName, field.Value);
        return new UIPanelReference
        {
            type = UIPanelReferenceType.Catalogs,
            catalog_value = key,
            panelID = panelID,
            name = key[(key.LastIndexOf('/') + 1)..],
            useOwnCanvas = Value(nameof(UIPanel.UseOwnCanvas), false),
            customCanvas = Read(nameof(UIPanel.CustomCanvas), Assets.Load<UICanvasSettings>, null),
            sortingOrder = Value(nameof(UIPanel.SortingOrder), 0),
            allowStaggeredInstantiation = Value(nameof(UIPanel.AllowStaggeredInstantiation), true),
            tags = Value(nameof(UIPanel.PanelTags), new List<PanelTag>()),
        };

        T Value<T>(string field, T otherwise) => Read(field, text => (T)TextValue.Read(text, typeof(T))!, otherwise);

        T Read<T>(string field, Func<string, T> read, T otherwise)
        {
            if (!said.TryGetValue(field, out string? text)) return otherwise;
            try { return read(text); }
            catch (UnknownNameException error) when (error.Meant is { } meant) { return read(text.Replace(error.Wrong, meant, StringComparison.Ordinal)); }
            catch (Exception error) when (error is FormatException or ContentException) { return otherwise; }
        }

        static bool IsPanel(XElement element) => TypeTable.Find(element.Name.LocalName, typeof(UIPanel)) != null;
    }

    /// <summary>The panel of the template; loads it when that is needed.</summary>
    public UIPanel GetPanel() => type switch
    {
        UIPanelReferenceType.Template => template_value!,
        UIPanelReferenceType.Catalogs => LoadPanel(),
        _ => throw new InvalidOperationException($"Unexpected reference type set {type}"),
    };

    /// <summary>The panel isn't what whoever opens it works with: somebody has pasted the text of another one, or saved it under this name.</summary>
    public ContentException Refuse(Type needed) => Assets.Locate(catalog_value, $"It has no {needed.Name}");

    /// <summary>Loads the template ahead, if it comes from the content; see <see cref="Assets.LoadInTurns"/>.</summary>
    public Task LoadInTurns(Func<ValueTask> turn) => type == UIPanelReferenceType.Catalogs ? Assets.LoadInTurns(catalog_value, turn) : Task.CompletedTask;

    /// <summary>A new panel that is still switched off: nothing of it has run.</summary>
    public UIPanel InstantiatePanel(SceneObject parent)
    {
        var panel = GetPanel().Object.Instantiate(parent, active: false).Get<UIPanel>()!;
        panel.Key = catalog_value;
        foreach (string way in panel.OpenWaysOn()) Assets.Report(Assets.Locate(catalog_value, $"No button calls {way}: a press anywhere does"));
        return panel;
    }

    /// <summary>Lets go of a template that was loaded from the content.</summary>
    public void ReleasePanel()
    {
        if (type == UIPanelReferenceType.Catalogs) Assets.Release(GetPanel().Object);
        else if (type != UIPanelReferenceType.Template) throw new InvalidOperationException($"Unhandled panel reference type {type}, unable to release source asset");
    }

    public void ReleaseInstance(UIPanel panel)
    {
        if (!Enum.IsDefined(type)) throw new InvalidOperationException($"Unhandled panel reference type {type}, unable to release instance of {panel}");
        panel.Object.Destroy();
    }

    UIPanel LoadPanel()
    {
        var template = Assets.Load<SceneObject>(catalog_value);
        if (Assets.WhyCut(template) is { } slip) throw slip;
        var needed = ForPanelAttribute.ClassOf(panelID);
        return template.Get<UIPanel>() is { } panel && needed.IsInstanceOfType(panel) ? panel : throw Refuse(needed);
    }

    public override string ToString() => $"{(type == UIPanelReferenceType.Template ? template_value : catalog_value)} [{type}]";
}
