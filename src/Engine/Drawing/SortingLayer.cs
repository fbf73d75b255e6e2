namespace Lumavale.Engine;

/// <summary>
/// The coarse order of everything drawn, from back to front. The game names its layers once, at the start; until then there is only "Default".
/// Within a layer <see cref="Renderer.Order"/> decides, then the place in the scene.
/// </summary>
public readonly record struct SortingLayer(int Index)
{
    static readonly List<string> names = ["Default"];

    /// <summary>The backmost one.</summary>
    public static SortingLayer Default => default;

    /// <summary>The foremost one.</summary>
    public static SortingLayer Top => new(names.Count - 1);

    public string Name => names[Index];

    /// <summary>Names all layers from back to front.</summary>
    public static void Define(params string[] fromBackToFront)
    {
        names.Clear();
        names.AddRange(fromBackToFront);
    }

    public static SortingLayer Parse(string name)
    {
        int index = names.IndexOf(name);
        return index >= 0 ? new SortingLayer(index) : throw new FormatException($"There is no sorting layer \"{name}\"");
    }

    public override string ToString() => Name;
}
