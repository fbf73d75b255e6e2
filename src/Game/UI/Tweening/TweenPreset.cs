namespace Lumavale.UI;

/// <summary>A tween that many objects share; each <see cref="TweenEntry"/> that names it plays a copy of its own.</summary>
public sealed class TweenPreset : Asset
{
    public TweenData Tween { get; set; } = new();
}
