namespace Lumavale.UI;

/// <summary>Keeps the present colour of each category, and the objects that show it.</summary>
public static class ColorVariantManager
{
    static readonly List<ColorVariant>[] allColorVariants = [.. Enum.GetValues<ColorVariantCategories>().Select(_ => new List<ColorVariant>())];
    static readonly int[] variantTypeIndices = new int[allColorVariants.Length];

    public static int GetColorIndex(int categoryIndex) => variantTypeIndices[categoryIndex];

    /// <summary>Changes the colour of a category, and of all objects that show it.</summary>
    public static void SetColorIndex(int categoryIndex, int index)
    {
        variantTypeIndices[categoryIndex] = index;
        foreach (var variant in allColorVariants[categoryIndex]) variant.RefreshColor(index);
    }

    public static void RegisterColorVariant(int categoryIndex, ColorVariant variant) => allColorVariants[categoryIndex].Add(variant);

    public static void UnregisterColorVariant(int categoryIndex, ColorVariant variant) => allColorVariants[categoryIndex].Remove(variant);

    [BeforeFirstScene]
    static void Reset()
    {
        foreach (var variants in allColorVariants) variants.Clear();
        Array.Clear(variantTypeIndices);
    }
}
