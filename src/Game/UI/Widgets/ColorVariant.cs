namespace Lumavale.UI;

public enum ColorVariantCategories { GemColorTypes, RarityColorTypes }

/// <summary>Gives what is drawn on its object the colour that its category has now.</summary>
public sealed class ColorVariant : Component
{
    public ColorVariantCategories enumType;
    public Variant[] variants = [];

    bool registered;

    public sealed class Variant
    {
        public int colorIndex;
        public Color myColor = Color.White;
    }

    /// <summary>Takes the colour at this place of the list.</summary>
    public void RefreshColor(int variant)
    {
        var color = variants[variant].myColor;
        if (Get<TextLabel>() is { } label) label.Color = color;
        else if (Get<Renderer>() is { } renderer) renderer.Tint = color;
    }

    protected override void OnEnable()
    {
        if (!registered) ColorVariantManager.RegisterColorVariant((int)enumType, this);
        registered = true;
        RefreshColor(ColorVariantManager.GetColorIndex((int)enumType));
    }

    protected override void OnDestroy() => ColorVariantManager.UnregisterColorVariant((int)enumType, this);
}
