namespace Lumavale.UI;

/// <summary>All panels of the game, and how the panel service treats them.</summary>
public sealed class UIPanelSettings : Asset
{
    /// <summary>Name of the folders that hold the templates of panels. The rest of a template's path, after this folder, is the panel's id.</summary>
    const string TemplateFolder = "panels";

    /// <summary>True when the interface is designed for 1920 x 1080 pixels; false for 1080 x 1920.</summary>
    public bool Landscape { get; set; } = true;

    /// <summary>True when the interface has a camera of its own, which sees nothing else.</summary>
    public bool SpawnUICamera { get; set; } = true;

    /// <summary>True when the interface's own camera moves with the main one.</summary>
    public bool LockUICameraToMainCameraPos { get; set; } = true;

    /// <summary>True to create panels when they are first used, instead of at the start.</summary>
    public bool LoadPanelsOnDemand { get; set; }

    /// <summary>True to destroy a panel that was created on demand when it has closed.</summary>
    public bool AutoUnloadPanels { get; set; }

    /// <summary>True to create the panels that allow it while other services start, one in each frame.</summary>
    public bool LoadPanelsStaggered { get; set; }

    public bool LogInstantiationTimes { get; set; }

    /// <summary>True when navigation can return to the panels that are active after the start.</summary>
    public bool PushInitialState { get; set; } = true;

    /// <summary>Null for a plain camera.</summary>
    public SceneObject? UICameraTemplate { get; set; }

    /// <summary>The canvas of panels that don't name another.</summary>
    public UICanvasSettings? DefaultCanvas { get; set; }

    /// <summary>The panel that is shown while the game starts.</summary>
    public PanelID StartupPanel { get; set; }

    /// <summary>The panels listed in the settings' file come first, then every template in a folder "panels".</summary>
    public List<UIPanelReference> PanelTemplates { get; set; } = [];

    /// <summary>Adds every template in a folder "panels". A panel that can't be read is logged and left out.</summary>
    protected override void OnLoaded()
    {
        foreach (string key in Assets.KeysCalled<SceneObject>(TemplateFolder))
        {
            if ($"/{key}".Split($"/{TemplateFolder}/", 2) is not [_, var id]) continue;
            if (PanelTemplates.Find(other => other.panelID == id) is { } first) EngineLog.Error($"{key}: {first} has the same panel id");
            else
            {
                try { PanelTemplates.Add(UIPanelReference.Describe(key, id)); }
                catch (Exception error) when (error is ContentException or FormatException) { EngineLog.Error($"{key}: {error.Message}"); }
            }
        }
    }
}
