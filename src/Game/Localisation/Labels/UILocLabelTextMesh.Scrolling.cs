using System.Numerics;

namespace Lumavale.Localisation;

/// <summary>
/// Scrolling. In languages that an author chooses, the text moves through its box in one line instead of breaking into several. No label of the game does
/// so yet.
/// </summary>
public sealed partial class UILocLabelTextMesh
{
    static readonly AutoScrollSettings defaultScrollSettings = new();

    /// <summary>The state before the text began to scroll. The mask is null while it doesn't.</summary>
    (SceneObject? Mask, Vector2 OriginalPosition, bool Wrapped, TextOverflow Overflow) scrolling;

    public enum AutoScrollSelectType
    {
        DontScroll,
        ScrollRightToLeft,
    }

    public sealed class AutoScrollSettings
    {
        public AutoScrollSelectType ScrollType { get; set; }

        /// <summary>Units a second.</summary>
        public float ScrollSpeed { get; set; } = 20;

        /// <summary>Distance from its place at which the text comes in again, as a multiple of the text's width.</summary>
        public float ScrollBoundsSizeMultiplier { get; set; } = 1.3f;
    }

    /// <summary>Settings for the languages in which the text scrolls.</summary>
    [Authored("Scrolling")]
    public Dictionary<LocLanguages, AutoScrollSettings> ScrollSelect { get; set; } = [];

    public AutoScrollSettings CurrentScrollSettings =>
        ScrollSelect.Count > 0 ? ScrollSelect.GetValueOrDefault(LocManager.CurrentLanguage, defaultScrollSettings) : defaultScrollSettings;

    public float OffscreenScrollSpawnPos => TextMesh.TextBounds.Width * CurrentScrollSettings.ScrollBoundsSizeMultiplier;

    /// <summary>Puts a mask in the label's place, and the label into the mask.</summary>
    void StartScrolling()
    {
        if (scrolling.Mask != null) return;
        var mask = new SceneObject("Text - Scroll Mask", Object.Parent);
        var rect = mask.Add<UIRect>();
        var own = Object.Rect!;
        rect.Anchors = own.Anchors;
        rect.Pivot = own.Pivot;
        rect.SizeDelta = own.SizeDelta;
        rect.AnchoredPosition = own.AnchoredPosition;
        mask.SiblingIndex = Object.SiblingIndex;
        mask.Add<UIMask>();
        if (Get<UILayoutElement>() is { } layout)
        {
            var copy = mask.Add<UILayoutElement>();
            copy.Ignored = layout.Ignored;
            copy.Width = layout.Width;
            copy.Height = layout.Height;
            copy.Min = layout.Min;
            copy.Share = layout.Share;
            copy.Enabled = layout.Enabled;
        }
        Object.SetParent(mask);
        scrolling = (mask, Object.LocalPosition, TextMesh.Wraps, TextMesh.Overflow);
        TextMesh.Wraps = false;
        TextMesh.Overflow = TextOverflow.Overflow;
    }

    void StopScrolling()
    {
        if (scrolling.Mask is not { } mask) return;
        Object.LocalPosition = scrolling.OriginalPosition;
        Object.SetParent(mask.Parent);
        Object.SiblingIndex = mask.SiblingIndex;
        TextMesh.Wraps = scrolling.Wrapped;
        TextMesh.Overflow = scrolling.Overflow;
        scrolling.Mask = null;
        mask.Destroy();
    }

    void UpdateAutoScroll()
    {
        if (scrolling.Mask == null) return;
        var at = Object.LocalPosition;
        float farthest = OffscreenScrollSpawnPos;
        if (scrolling.OriginalPosition.X - at.X > farthest) at.X = scrolling.OriginalPosition.X + farthest;
        else at.X -= CurrentScrollSettings.ScrollSpeed * Time.Delta;
        Object.LocalPosition = at;
    }
}
