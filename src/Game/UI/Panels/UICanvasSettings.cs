namespace Lumavale.UI;

/// <summary>Describes a canvas; panels with the same settings share one.</summary>
public sealed class UICanvasSettings : Asset
{
    public string sortingLayer = SortingLayer.Default.Name;
    public int sortingOrder;
    /// <summary>True to draw the canvas in <see cref="sortingLayer"/>; false to draw it above everything that cameras draw.</summary>
    public bool screenSpaceCameraMode = true;
    /// <summary>True when the canvas takes pointers; false when they go through everything on it.</summary>
    public bool hasGraphicRaycaster = true;
    public bool affectedBySafeArea = true;
    /// <summary>True to draw the panel that was shown last above the others; false to draw panels in the order of their templates' paths.</summary>
    public bool LastShownOnTop { get; set; }
    /// <summary>True when the canvas scales with the screen; false when it is measured in pixels of the screen.</summary>
    public bool hasCanvasScaler = true;
    /// <summary>See <see cref="UICanvas.Match"/>; below 0 the whole design fits on every screen.</summary>
    public float scalerMatchWidthHeight = .5f;

    public bool AffectedBySafeArea => affectedBySafeArea;

    /// <summary>Creates a canvas. Panels go into its only child, which a safe area can make smaller.</summary>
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
        offset.Anchors = Anchors.Stretch;
        offset.SizeDelta = default;
        return canvas;
    }
}
