using System.Numerics;

namespace Lumavale.Events;

/// <summary>Layers of cupcakes on a stand. Each drops in as it is switched on.</summary>
public sealed class CupcakeTower : Component
{
    /// <summary>The layers from the bottom up; the last is the top.</summary>
    public required SceneObject[] Layers { get; set; }

    /// <summary>Hovers where the next layer would stand.</summary>
    public required UIRect Crown { get; set; }

    /// <summary>Place of the crown on a whole tower.</summary>
    public Vector2 Summit { get; set; }

    public void Show(int count)
    {
        foreach (var (index, layer) in Layers.Index()) layer.SetActive(index < count);
        Crown.AnchoredPosition = count < Layers.Length ? Layers[count].Rect!.AnchoredPosition : Summit;
    }
}
