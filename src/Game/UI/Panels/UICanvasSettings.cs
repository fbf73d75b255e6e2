namespace Lumavale.UI;

/// <summary>Describes a canvas; panels with the same settings share one.</summary>
public sealed class UICanvasSettings : Asset
{
    public string sortingLayer = SortingLayer.Default.Name;
    public int sortingOrder;
    /// <summary>Off: it lies above everything that cameras draw.</summary>
    public bool screenSpaceCameraMode = true;
    /// <summary>Off: pointers go through everything on it.</summary>
    public bool hasGraphicRaycaster = true;
    public bool affectedBySafeArea = true;
    /// <summary>A panel that is shown comes to lie over the others. Off: they lie in the order of their templates' paths.</summary>
    public bool LastShownOnTop { get; set; }
    /// <summary>Off: it is measured in pixels of the screen.</summary>
    public bool hasCanvasScaler = true;
    /// <summary>See <see cref="UICanvas.Match"/>; below 0 the whole design fits on every screen.</summary>
    public float scalerMatchWidthHeight = .5f;

    public bool AffectedBySafeArea => affectedBySafeArea;

    /// <summary>A new canvas. Panels belong into its only child, which a safe area may make smaller.</summary>
    public UICanvas CreateCanvas(SceneObject container, Camera? renderCamera, UIPanelSettings panelSettings)
    {
        var target = new SceneObject(Name, container) { Layer = "UI" };
        target.Add<UIRect>();
        if (!hasGraphicRaycaster) target.Add<UIGroup>().BlocksPointers = false;
        var canvas = target.Add<UICanvas>();
        canvas.Camera = renderCamera;
        canvas.Landscape = panelSettings.Landscape;
        canvas.Match = scalerMatchWidthHeight;
        canvas.Scales = hasCanvasScaler;
        canvas.SortingLayer = screenSpaceCameraMode ? SortingLayer.Parse(sortingLayer) : SortingLayer.Top;
        canvas.Order = sortingOrder;

        var offset = new SceneObject("Offset", target).Add<UIRect>();
        (offset.Anchors, offset.SizeDelta) = (Anchors.Stretch, default);
        return canvas;
    }
}
