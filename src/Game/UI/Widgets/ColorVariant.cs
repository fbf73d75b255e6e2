namespace Lumavale.UI;

public enum ColorVariantCategories { GemColorTypes, RarityColorTypes }

/// <summary>Colours the label or the picture on its object. All objects of a category change their colour together.</summary>
public sealed class ColorVariant : Component
{
    public ColorVariantCategories enumType;
    public Variant[] variants = [];

    bool registered;

    public sealed class Variant
    {
        /// <summary>Only for people who read the file.</summary>
        public int colorIndex;
        public Color myColor = Color.White;
    }

    /// <summary>Shows the colour with this index in <see cref="variants"/>.</summary>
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
