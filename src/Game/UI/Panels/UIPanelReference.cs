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
    /// <summary>Null for the default canvas.</summary>
    public UICanvasSettings? customCanvas;
    public string name = "";
    /// <summary>Drawing order of the panel's own canvas.</summary>
    public int sortingOrder;
    public bool allowStaggeredInstantiation = true;
    public List<PanelTag> tags = [];

    /// <summary>Reads the panel's attributes from the file of its template, without loading the template.</summary>
    public static UIPanelReference Describe(string key, PanelID panelID)
    {
        var attributes = new Dictionary<string, string>();
        string? file = key;
        while (file != null)
        {
            var root = Assets.ReadXml(file);
            foreach (var field in root.Elements().Where(IsPanel).Attributes()) attributes.TryAdd(field.Name.LocalName, field.Value);
            file = root.Name.LocalName == "Use" ? (string?)root.Attribute("Template") : null;
        }
        return new UIPanelReference
        {
            type = UIPanelReferenceType.Catalogs,
            catalog_value = key,
            panelID = panelID,
            name = key[(key.LastIndexOf('/') + 1)..],
            useOwnCanvas = Value(nameof(UIPanel.UseOwnCanvas), false),
            customCanvas = attributes.TryGetValue(nameof(UIPanel.CustomCanvas), out string? canvas) ? Assets.Load<UICanvasSettings>(canvas) : null,
            sortingOrder = Value(nameof(UIPanel.SortingOrder), 0),
            allowStaggeredInstantiation = Value(nameof(UIPanel.AllowStaggeredInstantiation), true),
            tags = Value(nameof(UIPanel.PanelTags), new List<PanelTag>()),
        };

        T Value<T>(string field, T otherwise) => attributes.TryGetValue(field, out string? text) ? (T)TextValue.Read(text, typeof(T))! : otherwise;

        static bool IsPanel(XElement element) => TypeTable.Find(element.Name.LocalName, typeof(UIPanel)) != null;
    }

    /// <summary>The template's panel, loaded if need be.</summary>
    public UIPanel GetPanel() => type switch
    {
        UIPanelReferenceType.Template => template_value!,
        UIPanelReferenceType.Catalogs => Assets.Load<SceneObject>(catalog_value).Get<UIPanel>() ?? throw new ContentException(catalog_value, "It has no panel"),
        _ => throw new InvalidOperationException($"Unexpected reference type set {type}"),
    };

    /// <summary>Loads the template ahead, if it comes from the content; see <see cref="Assets.LoadInTurns"/>.</summary>
    public Task LoadInTurns(Func<ValueTask> turn) => type == UIPanelReferenceType.Catalogs ? Assets.LoadInTurns(catalog_value, turn) : Task.CompletedTask;

    /// <summary>Creates the panel, switched off. None of its code has run yet.</summary>
    public UIPanel InstantiatePanel(SceneObject parent) => GetPanel().Object.Instantiate(parent, active: false).Get<UIPanel>()!;

    /// <summary>Releases the template if it was loaded from the content.</summary>
    public void ReleasePanel()
    {
        if (type == UIPanelReferenceType.Catalogs) Assets.Release(GetPanel().Object);
        else if (type != UIPanelReferenceType.Template)
            throw new InvalidOperationException($"Unhandled panel reference type {type}, unable to release source asset");
    }

    public void ReleaseInstance(UIPanel panel)
    {
        if (!Enum.IsDefined(type)) throw new InvalidOperationException($"Unhandled panel reference type {type}, unable to release instance of {panel}");
        panel.Object.Destroy();
    }

    public override string ToString() => $"{(type == UIPanelReferenceType.Template ? template_value : catalog_value)} [{type}]";
}
