namespace Lumavale.Localisation;

/// <summary>The fonts of one language for one kind of label.</summary>
public sealed class LocDisplayStyleFontInfo
{
    public StandardLocFontInfo StandardFontInfo { get; set; } = new();

    public RichTextLocFontInfo RichTextFontInfo { get; set; } = new();

    /// <summary>All fonts and materials that are named here, in the order in which they are loaded.</summary>
    public IEnumerable<LocResource> Resources =>
        new LocResource[]
        {
            StandardFontInfo.Font,
            RichTextFontInfo.Font,
            RichTextFontInfo.NormalMaterial,
            RichTextFontInfo.StrokedMaterial,
            RichTextFontInfo.UnderlinedMaterial,
        }.Where(resource => resource.ResourceKey != "");

    /// <summary>For plain labels.</summary>
    public sealed class StandardLocFontInfo
    {
        public FontResourceRef Font { get; set; } = new();

        /// <summary>Factor for the label's font size.</summary>
        public float FontSizePercentage { get; set; } = 1;
    }

    /// <summary>For labels with markup.</summary>
    public sealed class RichTextLocFontInfo
    {
        public FontResourceRef Font { get; set; } = new();
        public MaterialResourceRef NormalMaterial { get; set; } = new();
        public MaterialResourceRef StrokedMaterial { get; set; } = new();
        public MaterialResourceRef UnderlinedMaterial { get; set; } = new();

        /// <inheritdoc cref="StandardLocFontInfo.FontSizePercentage"/>
        public float RichTextFontSizePercentage { get; set; } = 1;

        public MaterialResourceRef MaterialFor(LocManager.FontStyles style) => style switch
        {
            LocManager.FontStyles.Stroked => StrokedMaterial,
            LocManager.FontStyles.Underlined => UnderlinedMaterial,
            _ => NormalMaterial,
        };
    }
}
