namespace Lumavale.UI;

/// <summary>All panels of the game, and how the panel service treats them.</summary>
public sealed class UIPanelSettings : Asset
{
    /// <summary>Templates of panels lie in folders of this name; what follows it in a template's key is the id of its panel.</summary>
    const string TemplateFolder = "panels";

    /// <summary>The interface is designed for 1920 x 1080 pixels instead of 1080 x 1920.</summary>
    public bool Landscape { get; set; } = true;

    /// <summary>The interface has a camera of its own, which sees nothing else.</summary>
    public bool SpawnUICamera { get; set; } = true;

    /// <summary>That camera moves with the main one.</summary>
    public bool LockUICameraToMainCameraPos { get; set; } = true;

    /// <summary>Panels are made when they are first used, instead of at the start.</summary>
    public bool LoadPanelsOnDemand { get; set; }

    /// <summary>A panel made on demand is released when it has turned off.</summary>
    public bool AutoUnloadPanels { get; set; }

    /// <summary>Panels that allow it are made one a frame after the start.</summary>
    public bool LoadPanelsStaggered { get; set; }

    public bool LogInstantiationTimes { get; set; }

    /// <summary>The panels that are active after the start are the first state to which navigation can return.</summary>
    public bool PushInitialState { get; set; } = true;

    /// <summary>None: a plain camera.</summary>
    public SceneObject? UICameraTemplate { get; set; }

    /// <summary>For panels without a canvas of their own.</summary>
    public UICanvasSettings? DefaultCanvas { get; set; }

    /// <summary>Shown while the game still starts.</summary>
    public PanelID StartupPanel { get; set; }

    /// <summary>Those given here come first, then every template in a folder "panels".</summary>
    public List<UIPanelReference> PanelTemplates { get; set; } = [];

    /// <summary>A panel that can't be read is logged and left out.</summary>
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
