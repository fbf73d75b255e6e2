namespace Lumavale.Match3.View;

/// <summary>
/// Draws shadow, outline and two glows around the picture of a coloured piece. They take the pictures of its colour. The glows must be authored switched off.
/// </summary>
public sealed class TileViewShadowHighlightDisplay : Component
{
    float softHighlightAlpha, highlightAlpha;

    public required Sprite NormalRenderer { get; set; }

    public Sprite? ShadowRenderer { get; set; }

    /// <summary>The wider and softer of the two glows.</summary>
    public required Sprite SoftHighlightRenderer { get; set; }

    public required Sprite HighlightRenderer { get; set; }

    public required Sprite OutlineRenderer { get; set; }

    public bool TileIsHighlighted { get; private set; }

    /// <param name="shadow">The shape of the piece, for both its shadow and its outline.</param>
    public void UpdateRendererImages(Picture shadow, Picture highlight)
    {
        if (ShadowRenderer != null) ShadowRenderer.Picture = shadow;
        OutlineRenderer.Picture = shadow;
        SoftHighlightRenderer.Picture = highlight;
        HighlightRenderer.Picture = highlight;
    }

    /// <param name="amount">1 is the full, authored glow.</param>
    public void SetHighlightAmount(float amount)
    {
        SetHighlightActive(amount > 0);
        amount = Math.Clamp(amount, 0, 1);
        SoftHighlightRenderer.SetAlpha(amount * softHighlightAlpha);
        HighlightRenderer.SetAlpha(amount * highlightAlpha);
    }

    public void SetHighlightActive(bool active)
    {
        if (TileIsHighlighted == active) return;
        TileIsHighlighted = active;
        HighlightRenderer.Object.SetActive(active);
        SoftHighlightRenderer.Object.SetActive(active);
    }

    public void SetOutlineActive(bool active) => OutlineRenderer.Object.SetActive(active);

    protected override void OnCreate()
    {
        softHighlightAlpha = SoftHighlightRenderer.Tint.A;
        highlightAlpha = HighlightRenderer.Tint.A;
    }

    protected override void OnEnable() => TurnOff();

    protected override void OnDisable() => TurnOff();

    void TurnOff()
    {
        SetHighlightActive(false);
        SetOutlineActive(false);
    }
}
