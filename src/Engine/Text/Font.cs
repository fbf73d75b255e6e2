namespace Lumavale.Engine;

/// <summary>
/// A font family with all its weights. Its key is the name of its files up to the first "_" or "-", in small letters: "Fredoka_600SemiBold.ttf" belongs to
/// "fredoka". Characters that it lacks come from <see cref="MachineFonts"/>.
/// </summary>
public sealed class Font : Asset
{
    readonly FontFace[] faces;

    internal Font(IEnumerable<FontFace> faces) => this.faces = [.. faces.OrderBy(f => f.Weight)];

    /// <summary>The font of a text that names none: the first family of the content, or a font of the machine.</summary>
    public static Font Default => FontFiles.Current.Default;

    /// <summary>False for a character that texts in this font take from another font.</summary>
    public bool Has(char character) => faces[0].Has(character);

    /// <summary>The weight nearest to the wanted one; of two, the heavier.</summary>
    internal FontFace Face(int weight)
    {
        var best = faces[^1];
        for (int i = faces.Length - 2; i >= 0; i--)
            if (Math.Abs(faces[i].Weight - weight) < Math.Abs(best.Weight - weight)) best = faces[i];
        return best;
    }
}
