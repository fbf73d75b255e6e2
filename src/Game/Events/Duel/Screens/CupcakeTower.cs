using System.Numerics;

namespace Lumavale.Events;

/// <summary>Layers of cupcakes on a stand. Each drops in as it is switched on.</summary>
public sealed class CupcakeTower : Component
{
    /// <summary>From the bottom up; the last is the top.</summary>
    public required SceneObject[] layers;

    /// <summary>Hovers where the next layer would stand.</summary>
    public required UIRect crown;

    /// <summary>Where that is on a whole tower.</summary>
    public Vector2 summit;

    public void Show(int count)
    {
        foreach (var (index, layer) in layers.Index()) layer.SetActive(index < count);
        crown.AnchoredPosition = count < layers.Length ? layers[count].Rect!.AnchoredPosition : summit;
    }
}
